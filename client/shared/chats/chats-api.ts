import { z } from "zod";
import { defineQuery } from "~/client/api/endpoint";
import { fileNameSchema } from "~/client/api/file-name";
import { answerList, listOf } from "~/client/api/valid-items";
import { snoozeMarkSchema } from "~/client/shared/snooze-mark";

/** The chats of every messenger are found at Telegram's address. */
export const messengerPath = "/v1/messenger/telegram";
export const dialogsPath = `${messengerPath}/dialogs`;

export const MESSENGER_SOURCES = ["telegram", "whatsapp"] as const;
export type MessengerSource = (typeof MESSENGER_SOURCES)[number];

const MESSENGER_DIALOGS_LIMIT = 100;
export const MESSENGER_STALE_MS = 5_000;
const MESSENGER_DIALOGS_REFRESH_MS = 120_000;

const text = z.string().catch("");
const flag = z.boolean().catch(false);
const optionalText = z.string().nullish().catch(null);

const mediaSchema = z.object({
  kind: z
    .enum(["photo", "video", "voice", "audio", "sticker", "document", "other", "video_note", "gif"])
    .catch("other"),
  mime: text,
  filename: fileNameSchema.catch(""),
  /** In bytes; 0 when nobody knows. */
  size: z.number().catch(0),
  /** That of a sticker. */
  emoji: optionalText,
  /** In seconds. */
  duration: z.number().nullish().catch(null),
});
export type MessengerMedia = z.infer<typeof mediaSchema>;

const reactionSchema = z.object({
  emoji: z.string().min(1),
  count: z.number().int().min(1),
  /** One of them is the user's own. */
  mine: flag,
});
export type MessageReaction = z.infer<typeof reactionSchema>;

export const messengerMessageSchema = z.object({
  /** Unique within its chat. Of two messages of the same time, the later one has the higher. */
  id: z.number().int(),
  date: text,
  text,
  /** Sent by the user. */
  out: flag,
  /** A line of the messenger itself, such as who joined. */
  service: flag,
  sender_name: text,
  forwarded_from: optionalText,
  reply_to_id: z.number().int().nullish().catch(null),
  media: mediaSchema.nullish().catch(null),
  reactions: listOf(reactionSchema),
  edited: flag,
  /** Messages that share it were sent as one album. */
  grouped_id: z
    .union([z.string(), z.number().transform(String)])
    .nullish()
    .catch(null),
});
export type MessengerMessage = z.infer<typeof messengerMessageSchema>;

const dialogSchema = z.object({
  id: z.string().min(1),
  title: text,
  kind: z.enum(["user", "bot", "group", "channel"]).catch("user"),
  /** Which messenger the chat belongs to. */
  source: z.enum(MESSENGER_SOURCES).catch("telegram"),
  unread_count: z.number().int().min(0).catch(0),
  pinned: flag,
  archived: flag,
  muted: flag,
  /** The newest one; an empty chat has none. */
  last_message: messengerMessageSchema.nullish().catch(null),
  snooze: snoozeMarkSchema,
  /** Whether the service counts it as off-limits. */
  off_limits: flag,
});
/** A chat as lists show it. */
export type MessengerDialog = z.infer<typeof dialogSchema>;

interface DialogFilter {
  /** Only the chats that are put off. */
  snoozed?: boolean;
}

const { useQuery: useTelegramDialogs } = defineQuery({
  path: ({ snoozed }: DialogFilter) =>
    [dialogsPath, { limit: MESSENGER_DIALOGS_LIMIT, snoozed: snoozed || undefined }] as const,
  answer: answerList(dialogSchema),
  staleTime: MESSENGER_STALE_MS,
});

/** The user's chats in the service's order, read anew while they are shown. Waits while the filter is null. */
export const useMessengerDialogs = (filter: DialogFilter | null) =>
  useTelegramDialogs(filter, { query: { refetchInterval: MESSENGER_DIALOGS_REFRESH_MS } });
