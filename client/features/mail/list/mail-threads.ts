import type { Mail } from "../mail-api";

/** A conversation on one line of the list. */
export interface MailThread {
  /** The first one of it in the list: its words are shown, and it is what opens. */
  mail: Mail;
  /** How many of it are in the list. */
  count: number;
  /** Any of them. */
  unread: boolean;
}

export function groupMailThreads(mails: readonly Mail[]): MailThread[] {
  const threads = new Map<string, MailThread>();
  for (const mail of mails) {
    const key = mail.thread_id ? `thread ${mail.thread_id}` : `mail ${mail.id}`;
    const known = threads.get(key);
    if (known) {
      known.count += 1;
      known.unread ||= mail.unread;
    } else {
      threads.set(key, { mail, count: 1, unread: mail.unread });
    }
  }
  return [...threads.values()];
}

/**
 * What is open leaves no list under one's eyes: a mail that was opened among the unread ones keeps its line, where it
 * stood, until the next one is opened.
 */
export function keepOpenThread(
  threads: readonly MailThread[],
  before: readonly MailThread[],
  openId: string | undefined,
): readonly MailThread[] {
  const place = before.findIndex(({ mail }) => mail.id === openId);
  const open = before[place];
  if (!open || threads.some(({ mail }) => mail.id === openId || isSameThread(mail, open.mail)))
    return threads;
  const read = { ...open, unread: false, mail: { ...open.mail, unread: false, snooze: null } };
  return threads.toSpliced(place, 0, read);
}

const isSameThread = (one: Mail, other: Mail): boolean =>
  Boolean(one.thread_id) && one.thread_id === other.thread_id;
