import type { MediaFile } from "~/service/media/routes";

/** The chats of both messengers are found at Telegram's address. */
export const chatsPath = "/v1/messenger/telegram";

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
  /** Of a group; of a channel its subscribers. */
  members?: number;
  photo?: Uint8Array<ArrayBuffer>;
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
  /** A line of the messenger itself. */
  service?: boolean;
  forwarded_from?: string;
  reply_to_id?: number | undefined;
  media?: Attachment | undefined;
  reactions?: Reaction[];
  edited?: boolean;
  /** Shared by the messages of one album. */
  grouped_id?: string | undefined;
};

export type Attachment = Omit<MediaFile, "id" | "status_reason"> & {
  kind: "photo" | "video" | "voice" | "audio" | "sticker" | "document" | "other" | "video_note" | "gif";
  /** That of a sticker. */
  emoji?: string;
  /** In seconds. */
  duration?: number;
};

export type Reaction = { emoji: string; count: number; mine?: boolean };

/** A chat as lists show it. */
export function dialogOf({ messages, readUpTo, members, photo, ...chat }: Chat) {
  const last = messages.at(-1);
  return {
    pinned: false,
    archived: false,
    muted: false,
    ...chat,
    unread_count: messages.filter(({ id, out, service }) => id > readUpTo && !out && !service).length,
    last_message: last ? messageOf(last) : null,
  };
}

/** A message with all that the messenger says of one. */
export const messageOf = ({ media, ...message }: Message) => ({
  service: false,
  forwarded_from: null,
  reply_to_id: null,
  reactions: [],
  edited: false,
  grouped_id: null,
  ...message,
  media: media ? mediaOf(media) : null,
});

const mediaOf = ({ bytes, transcript, ...media }: Attachment) => ({ ...media, size: bytes.length });
