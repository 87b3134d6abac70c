import type { World } from "~/service/world";

/** Writes in one of the owner's chats. */
export function sendMessage(
  { accounts, messengers, clock }: World,
  ownerId: string,
  title: string,
  text: string,
) {
  const chat = messengers.all(ownerId).find((one) => one.title === title);
  if (!chat) throw new Error(`There is no chat ${title}.`);
  const message = {
    id: (chat.messages.at(-1)?.id ?? 0) + 1,
    date: new Date(clock.now()).toISOString(),
    sender_name: accounts.get(ownerId)?.displayName ?? "",
    out: true,
    text,
  };
  messengers.put(ownerId, { ...chat, messages: [...chat.messages, message] });
}
