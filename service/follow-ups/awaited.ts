/*
 * Finds out whether a message that the owner sent has had a reply, and prepares the text that
 * would ask for one. Mails and chats are stored differently, so `findAwaited` handles them apart
 * but returns the same shape for both. Nothing is kept or changed here.
 */
import type { Mail } from "~/service/mail/routes";
import type { ProposalAction } from "~/service/proposals/store";
import { cast } from "~/service/sample/cast";
import type { World } from "~/service/world";
import type { FollowUp } from "./store";

/** A message of the owner's own that waits for a reply. */
export type Awaited = {
  /**
   * True once somebody else has written after the message, whatever they wrote.
   */
  isAnswered: boolean;
  /** Through what it went. */
  source: string;
  /** What would bring it to mind again. */
  nudge: Omit<ProposalAction, "kind" | "label">;
};

/** The mails of a conversation, the oldest first, and which of them the owner wrote. */
export function conversation({ accounts, mail }: World, ownerId: string, threadId: string) {
  // Own mails are recognised by the sender's name being exactly the account's display name, not by
  // an address.
  const name = accounts.get(ownerId)?.displayName;
  const isOwn = ({ sender_name }: Mail) => sender_name === name;
  // Nothing is sorted here. `lastSent` and the search for replies rely on the order in which the
  // mails are kept.
  const mails = mail.all(ownerId).filter(({ thread_id }) => thread_id === threadId);
  return { mails, isOwn, lastSent: mails.findLast(isOwn) };
}

/** Null when the message has gone. */
export function findAwaited(world: World, ownerId: string, { about, who }: FollowUp): Awaited | null {
  // Somebody outside the cast gets the English text, and `who` itself as the address.
  const person = Object.values(cast).find(({ name }) => name === who);
  const language = nudgeLanguages.find((code) => person?.voice.startsWith(code)) ?? "en";
  if (about.area === "mail") {
    const { mails, isOwn } = conversation(world, ownerId, about.id);
    const place = mails.findIndex(({ id }) => id === about.message);
    // When the message is not found `place` is -1, which yields undefined and so null below.
    const sent = mails[place];
    if (!sent) return null;
    // Keeps a conversation that is already a reply from becoming "Re: Re:".
    const subject = sent.subject.startsWith("Re: ") ? sent.subject : `Re: ${sent.subject}`;
    return {
      isAnswered: mails.slice(place).some((mail) => !isOwn(mail)),
      source: "mail",
      nudge: {
        channel: sent.source,
        reply_to: sent.id,
        to: person ? `${person.name} <${person.email}>` : who,
        subject,
        body: nudges[language],
      },
    };
  }
  const chat = world.messengers.all(ownerId).find(({ id }) => id === about.id);
  // A follow-up keeps the message's identifier as text, while in the chat it is compared by size
  // below, so it is converted here.
  const sent = chat?.messages.find(({ id }) => String(id) === about.message);
  if (!chat || !sent) return null;
  // Later messages are told by their higher identifiers, not by their dates. With the owner's
  // message at 7, an incoming 6 is no reply, but an incoming 8 is.
  return {
    isAnswered: chat.messages.some(({ id, out }) => id > sent.id && !out),
    source: chat.source,
    nudge: {
      channel: chat.source,
      reply_to: `${chat.id}:${sent.id}`,
      to: chat.title,
      body: nudges[language],
    },
  };
}

const nudgeLanguages = ["en", "ar", "ru"] as const;
const nudges: Record<(typeof nudgeLanguages)[number], string> = {
  en: "Did this reach you? A short word is enough.",
  ar: "هل وصلتك رسالتي؟ تكفيني كلمة قصيرة.",
  ru: "Дошло ли моё сообщение? Хватит и пары слов.",
};
