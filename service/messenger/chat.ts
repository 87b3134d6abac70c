/** A chat as its account sees it. */
export type Chat = {
  /** Telegram's groups have one that begins with "-". */
  id: string;
  title: string;
  kind: "user" | "bot" | "group" | "channel";
  source: "telegram" | "whatsapp";
  pinned?: boolean;
  archived?: boolean;
  muted?: boolean;
  /** The newest message that the account's person has seen. */
  readUpTo: number;
  /** The oldest first. */
  messages: Message[];
};

export type Message = {
  /** Unique within its chat, and higher than those of older ones. */
  id: number;
  date: string;
  sender_name: string;
  /** Sent by the account's person. */
  out: boolean;
  text: string;
};

/** A chat as lists show it. */
export function dialogOf({ messages, readUpTo, ...chat }: Chat) {
  const last = messages.at(-1);
  return {
    pinned: false,
    archived: false,
    muted: false,
    snooze: null,
    ...chat,
    unread_count: messages.filter(({ id, out }) => id > readUpTo && !out).length,
    last_message: last ? messageOf(last) : null,
  };
}

/** A message with all that the messenger says of one. */
export const messageOf = (message: Message) => ({
  service: false,
  forwarded_from: null,
  reply_to_id: null,
  media: null,
  reactions: [],
  edited: false,
  grouped_id: null,
  ...message,
});
