import type { MessengerMessage } from "~/client/shared/chats/chats-api";
import type { MessageDeeds } from "../message/message-actions";
import type { ThreadRow } from "./thread-sections";

/** What whoever looks may do with the messages of a chat. */
export type MessageRights = "all" | "reply" | "none";

/** How the open chat does it. */
export interface ThreadDeeds {
  reply: (message: MessengerMessage) => void;
  forward: (messageIds: readonly number[]) => void;
  react: (message: MessengerMessage, emoji: string) => void;
  edit: (message: MessengerMessage) => void;
  remove: (message: MessengerMessage) => void;
}

/** An album is forwarded as a whole and changed where its caption is. For the rest its first message stands for it. */
export function deedsFor(row: ThreadRow, rights: MessageRights, deeds: ThreadDeeds): MessageDeeds {
  const [first] = row;
  if (first.service || rights === "none") return {};
  const reply = () => deeds.reply(first);
  if (rights === "reply") return { reply };
  return {
    reply,
    forward: () => deeds.forward(row.map(({ id }) => id)),
    react: (emoji) => deeds.react(first, emoji),
    ...(first.out && {
      edit: () => deeds.edit(row.find(({ text }) => text !== "") ?? first),
      remove: () => deeds.remove(first),
    }),
  };
}
