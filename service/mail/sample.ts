/*
 * Turns written conversations into the mails of one account. The sets of threads get the day
 * names, those without the account's person drop out, and the rest are unfolded into mails and
 * sorted, the oldest first. routes.ts relies on that order when it reverses the list.
 */
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import type { MediaFile } from "~/service/media/routes";
import { type SampleFileName, sampleFiles } from "~/service/media/sample";
import { cast, type Person, studioAddress } from "~/service/sample/cast";
import { createDayNames } from "~/service/sample/day-names";
import type { Mail } from "./routes";
import { earlierThreads } from "./sample/earlier";
import { homeThreads } from "./sample/home";
import { kitchenThreads } from "./sample/kitchen";
import { marinaFlatThreads } from "./sample/marina-flat";
import { studioThreads } from "./sample/studio";
import { warehouseThreads } from "./sample/warehouse";

/** A conversation by mail. Each mail goes to everybody else in it. */
export type Thread = {
  /**
   * Ids of thread and mails derive from it, so no two conversations may share one.
   */
  subject: string;
  /** Which of Maya's mailboxes it reaches. */
  source?: Mail["source"];
  /**
   * The senders are among them, as the same objects: recipients are told from the sender by
   * identity.
   */
  people: Person[];
  mails: {
    from: Person;
    /**
     * Counted from today, which is 0; earlier days are negative.
     */
    day: number;
    time: string;
    /** Its paragraphs. */
    text: string[];
    files?: SampleFileName[];
    /** Files of its own. */
    papers?: MediaFile[];
    /** The same as a page, and the pictures in it by their identifiers. */
    html?: string;
    pictures?: Record<string, SampleFileName>;
    /** Maya hasn't opened it. */
    unread?: true;
  }[];
};

/** Gives each account the conversations that its person is in. */
export const sampleMails =
  (clock: Clock) =>
  (accountId: string): Mail[] => {
    const files = sampleFiles(clock);
    const dayNames = createDayNames(clock);
    const newest = [kitchenThreads, warehouseThreads, marinaFlatThreads, studioThreads, homeThreads];
    // What came before the last two weeks fills only one person's mailboxes.
    const written = accountId === cast.maya.id ? [...newest, earlierThreads] : newest;

    // "Re: " appears once somebody else has written before: if A writes twice and B then answers,
    // only the third mail has it. A mail is unread for Maya alone, since the mark tells what she
    // hasn't opened.
    const mailsOf = ({ subject, source = "gmail", people, mails }: Thread): Mail[] =>
      mails.map(({ from, day, time, text, unread = false, html, ...letter }, index) => ({
        id: idOf("mail", subject, String(index)),
        thread_id: idOf("thread", subject),
        source,
        sender_name: from.name,
        sender_email: addressOf(from, source),
        recipients: people
          .filter((person) => person !== from)
          .map((person) => person.name)
          .join(", "),
        subject: mails.slice(0, index).some((earlier) => earlier.from !== from) ? `Re: ${subject}` : subject,
        date: clock.since(day, time),
        unread: unread && accountId === cast.maya.id,
        body_text: text.join("\n\n"),
        ...(html && { body_html: html }),
        attachments: attachmentsOf(letter, files),
      }));

    return written
      .flatMap((threadsOf) => threadsOf(dayNames))
      .filter(({ people }) => people.some(({ id }) => id === accountId))
      .flatMap(mailsOf)
      .sort((one, other) => (one.date < other.date ? -1 : 1));
  };

function attachmentsOf(
  {
    files: names = [],
    papers = [],
    pictures = {},
  }: Pick<Thread["mails"][number], "files" | "papers" | "pictures">,
  files: readonly MediaFile[],
): Mail["attachments"] {
  // A name without a file gives an empty list and so adds nothing.
  const named = (name: SampleFileName) => files.filter(({ filename }) => filename === name);
  // The place in this list becomes part of an attachment's id in routes.ts, so another order would
  // change which file an id means.
  return [
    ...papers,
    ...names.flatMap(named),
    ...Object.entries(pictures).flatMap(([content_id, name]) =>
      named(name).map((file) => ({ ...file, content_id })),
    ),
  ];
}

/**
 * Maya alone has a second address, for Outlook.
 */
const addressOf = (person: Person, source: Mail["source"]) =>
  person === cast.maya && source === "outlook" ? studioAddress : person.email;
