import type { Account } from "~/service/account/accounts";
import { Refusal } from "~/service/core/refusal";
import type { World } from "~/service/world";
import type { Chat, Message } from "./chat";

/** Which messengers the account has linked and not lost since. */
export function linkedMessengers({ connections }: World, accountId: string): Record<Chat["source"], boolean> {
  const isLinked = (name: Chat["source"]) =>
    connections.all(accountId).some(({ id, lapsed }) => id === name && !lapsed);
  return { telegram: isLinked("telegram"), whatsapp: isLinked("whatsapp") };
}

/** The chats of the linked messengers without what is off-limits. */
export function readableChats(world: World, accountId: string): Chat[] {
  const linked = linkedMessengers(world, accountId);
  const offLimits = world.offLimits.all(accountId).map(({ value }) => value);
  return world.messengers
    .all(accountId)
    .filter(({ id, source }) => linked[source] && !offLimits.includes(id));
}

/** One of these. A chat that is off-limits says so. */
export function readableChat(world: World, { id: accountId }: Account, chatId: string): Chat {
  const chat = world.messengers.get(accountId, chatId);
  if (!linkedMessengers(world, accountId)[chat.source]) throw notLinked();
  if (world.offLimits.all(accountId).some(({ value }) => value === chatId)) {
    throw new Refusal(403, { code: "off_limits" });
  }
  return chat;
}

export function messageIn({ messages }: Chat, messageId: string): Message {
  const message = messages.find(({ id }) => String(id) === messageId);
  if (!message) throw new Refusal(404);
  return message;
}

export const notLinked = () => new Refusal(409, { detail: "The messenger isn't connected." });
