import { randomUUID } from "node:crypto";
import type { MediaFile } from "~/service/media/routes";
import { cast, studioAddress } from "~/service/sample/cast";
import type { World } from "~/service/world";

type Draft = { to: string; subject: string; text: string; attachments?: MediaFile[] };

/** Sends a mail in the owner's name: from the mailbox and into the conversation that it answers, if there is one. */
export function sendMail(
  { accounts, mail, clock }: World,
  ownerId: string,
  { to, subject, text, attachments = [] }: Draft,
) {
  const owner = accounts.get(ownerId);
  const topic = subject.replace(/^Re: /, "");
  const answered = mail.all(ownerId).findLast((one) => one.subject.replace(/^Re: /, "") === topic);
  const source = answered?.source ?? "gmail";
  mail.put(ownerId, {
    id: randomUUID(),
    thread_id: answered?.thread_id ?? randomUUID(),
    source,
    sender_name: owner?.displayName ?? "",
    sender_email: source === "outlook" && ownerId === cast.maya.id ? studioAddress : (owner?.email ?? ""),
    recipients: Object.values(cast).find(({ email }) => email === to)?.name ?? to,
    subject,
    date: new Date(clock.now()).toISOString(),
    unread: false,
    body_text: text,
    attachments,
  });
}
