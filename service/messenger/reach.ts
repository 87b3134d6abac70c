import { Refusal } from "~/service/core/refusal";
import { expectInSight, type Space, seesOffLimits } from "~/service/off-limits/sight";
import type { World } from "~/service/world";
import type { Chat, Message } from "./chat";

/** Which messengers the account has linked and not lost since. */
export function linkedMessengers({ connections }: World, accountId: string): Record<Chat["source"], boolean> {
  const isLinked = (name: Chat["source"]) => connections.isConnected(accountId, name);
  return { telegram: isLinked("telegram"), whatsapp: isLinked("whatsapp") };
}

/** The chats of the linked messengers, as far as lists show them to whoever asks. */
export function shownChats(world: World, space: Space): Chat[] {
  const ownerId = space.account.id;
  const linked = linkedMessengers(world, ownerId);
  const chats = world.messengers.all(ownerId).filter(({ source }) => linked[source]);
  return seesOffLimits(space) ? chats : withinLimits(world, ownerId, chats);
}

/** What is off-limits is never searched, whoever may see it. */
export function withinLimits({ offLimits }: World, ownerId: string, chats: Chat[]): Chat[] {
  const isOffLimits = offLimits.chatTest(ownerId);
  return chats.filter((chat) => !isOffLimits(chat));
}

export function readableChat(world: World, space: Space, chatId: string): Chat {
  const ownerId = space.account.id;
  const chat = world.messengers.get(ownerId, chatId);
  if (!linkedMessengers(world, ownerId)[chat.source]) throw notLinked();
  expectInSight(space, world.offLimits.chatTest(ownerId)(chat));
  return chat;
}

export function messageIn({ messages }: Chat, messageId: string): Message {
  const message = messages.find(({ id }) => String(id) === messageId);
  if (!message) throw new Refusal(404);
  return message;
}

export const notLinked = () => new Refusal(409, { detail: "The messenger isn't connected." });
