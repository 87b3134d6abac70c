import type { World } from "~/service/world";
import type { Message } from "./chat";

/** Adds a message to the end of a chat. Whoever writes has seen what came before. */
export function addMessage(
  { messengers, clock }: World,
  accountId: string,
  chatId: string,
  written: Omit<Message, "id" | "date">,
): Message {
  const chat = messengers.get(accountId, chatId);
  const id = (chat.messages.at(-1)?.id ?? 0) + 1;
  const message = { ...written, id, date: new Date(clock.now()).toISOString() };
  const readUpTo = written.out ? id : chat.readUpTo;
  messengers.put(accountId, { ...chat, readUpTo, messages: [...chat.messages, message] });
  return message;
}

/** Changes a message, or takes it away. */
export function changeMessage(
  { messengers }: World,
  accountId: string,
  chatId: string,
  messageId: number,
  change: Partial<Message> | null,
): void {
  const chat = messengers.get(accountId, chatId);
  const messages = chat.messages.flatMap((message) => {
    if (message.id !== messageId) return message;
    return change ? { ...message, ...change } : [];
  });
  messengers.put(accountId, { ...chat, messages });
}

/** Writes in one of the owner's chats. */
export function sendMessage(world: World, ownerId: string, title: string, text: string) {
  const chat = world.messengers.all(ownerId).find((one) => one.title === title);
  if (!chat) throw new Error(`There is no chat ${title}.`);
  addMessage(world, ownerId, chat.id, { ...ownersMessage(world, ownerId), text });
}

export const ownersMessage = ({ accounts }: World, ownerId: string) => ({
  sender_name: accounts.get(ownerId)?.displayName ?? "",
  out: true,
});
