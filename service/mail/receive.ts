/*
 * Files a mail with the owner, filling in what the letter leaves out, and then ends the snoozes of
 * its conversation.
 */
import { randomUUID } from "node:crypto";
import type { World } from "~/service/world";
import type { Mail } from "./routes";

/** Lets a mail arrive. If its conversation was put off, it is back with it. */
export function receiveMail(
  { accounts, clock, followUps, mail }: World,
  ownerId: string,
  letter: Pick<Mail, "sender_name" | "sender_email" | "subject" | "body_text"> & Partial<Mail>,
) {
  const owner = accounts.get(ownerId);
  // The letter is spread last, so its own thread_id wins over the random one, which would start a
  // new conversation.
  const { thread_id } = mail.put(ownerId, {
    id: randomUUID(),
    thread_id: randomUUID(),
    source: "gmail",
    recipients: owner?.displayName ?? owner?.email ?? "",
    date: new Date(clock.now()).toISOString(),
    unread: true,
    attachments: [],
    ...letter,
  });
  // Reminders stay.
  for (const { id, kind, about } of followUps.all(ownerId)) {
    if (kind === "snooze" && about.id === thread_id) followUps.remove(ownerId, id);
  }
}
