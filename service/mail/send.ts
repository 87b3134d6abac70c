import { randomUUID } from "node:crypto";
import { cast, studioAddress } from "~/service/sample/cast";
import { taskIdOf } from "~/service/tasks/store";
import type { World } from "~/service/world";
import { addressesIn } from "./addresses";
import { expectAnswers } from "./answers";
import type { Mail } from "./routes";

type Draft = {
  /** Addresses, separated by commas. */
  to: string;
  cc?: string | undefined;
  bcc?: string | undefined;
  subject: string;
  text: string;
  /** The same as a page. */
  html?: string | undefined;
  attachments?: Mail["attachments"];
  /** From which mailbox it goes; otherwise from that of the conversation. */
  source?: Mail["source"];
  /** The mail that it answers, null where there is none. Left out, it is found by the subject. */
  answers?: Mail | null;
};

/**
 * Sends a mail in the owner's name, into the conversation that it answers, if there is one. What everybody gets can be
 * read on the page of sent mail.
 */
export function sendMail(
  world: World,
  ownerId: string,
  { to, cc = "", bcc = "", subject, text, html, attachments = [], source: from, answers }: Draft,
) {
  const { accounts, mail, mailbox, proposals, runs, tasks, clock } = world;
  const owner = accounts.get(ownerId);
  const answered = answers === undefined ? lastAbout(subject, mail.all(ownerId)) : answers;
  const source = from ?? answered?.source ?? "gmail";
  const seen = [...addressesIn(to), ...addressesIn(cc)];
  const sent = mail.put(ownerId, {
    id: randomUUID(),
    thread_id: answered?.thread_id ?? randomUUID(),
    source,
    sender_name: owner?.displayName ?? "",
    sender_email: source === "outlook" && ownerId === cast.maya.id ? studioAddress : (owner?.email ?? ""),
    recipients: seen.map(nameOf).join(", "),
    subject,
    date: new Date(clock.now()).toISOString(),
    unread: false,
    body_text: text,
    ...(html && { body_html: html }),
    attachments,
  });
  for (const { id } of proposals.letterSent(ownerId, subject)) tasks.settle(ownerId, taskIdOf(id));
  runs.letterSent(ownerId, { to: seen, subject });
  const files = attachments.map(({ filename }) => filename);
  for (const address of [...seen, ...addressesIn(bcc)]) {
    mailbox.send({ to: address, subject, text, files });
  }
  expectAnswers(world, ownerId, sent, seen);
  return sent;
}

function lastAbout(subject: string, mails: readonly Mail[]): Mail | undefined {
  const topicOf = (text: string) => text.replace(/^Re: /, "");
  return mails.findLast((one) => topicOf(one.subject) === topicOf(subject));
}

/** The same list with the addresses of those whom their name tells. */
export const withAddresses = (names: string): string =>
  names
    .split(", ")
    .map((name) => {
      const person = Object.values(cast).find((one) => one.name === name);
      return person ? `${name} <${person.email}>` : name;
    })
    .join(", ");

const nameOf = (address: string) =>
  Object.values(cast).find(({ email }) => email === address)?.name ?? address;
