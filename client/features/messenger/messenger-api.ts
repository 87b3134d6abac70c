/*
 * Declares the requests of the messenger, as hooks for components and as plain definitions for
 * sending and for loading pages. Each one names its path and the schema of its answer; the
 * mutations add a body and say which entry of which list they change. `messagesPath` and
 * `dialogsPath` name those lists throughout. The schemas are lenient with what is only displayed,
 * but not with the identifiers that further requests are built on.
 */
import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { formOf } from "~/client/api/file-form";
import { apiPath } from "~/client/api/path";
import { answerList } from "~/client/api/valid-items";
import {
  dialogsPath,
  MESSENGER_STALE_MS,
  type MessengerMessage,
  messengerMessageSchema,
  messengerPath,
} from "~/client/shared/chats/chats-api";
import { applyReaction } from "./message/reactions";

const MESSENGER_HISTORY_PAGE = 50;
const MESSENGER_SEARCH_LIMIT = 30;
/**
 * One minute, both as the age at which a chat's details are stale and as the interval at which
 * they are asked for again.
 */
const MESSENGER_DIALOG_REFRESH_MS = 60_000;
/**
 * Uploads and transcripts take longer than other requests, so they get limits of their own: five
 * minutes and two.
 */
const FILE_SEND_TIMEOUT_MS = 5 * 60_000;
const TRANSCRIPT_TIMEOUT_MS = 120_000;

/**
 * A value of the wrong type becomes null and doesn't fail the whole answer.
 */
const optionalText = z.string().nullish().catch(null);
/**
 * Anything but a boolean counts as false, a missing value too.
 */
const flag = z.boolean().catch(false);

/**
 * `id` has no fallback of its own: an account without one makes `me` null as a whole, while a
 * missing name only becomes an empty string.
 */
const statusSchema = z.object({
  /** Whether the service can list any chats. */
  connected: flag,
  /** Which messengers are linked. */
  sources: z.object({ telegram: flag, whatsapp: flag }).nullish().catch(null),
  /** The user's own Telegram account. Its identifier is also that of their saved messages. */
  me: z
    .object({ id: z.string(), name: z.string().catch(""), username: optionalText })
    .nullish()
    .catch(null),
});

export const { useQuery: useMessengerStatus } = defineQuery({
  path: `${messengerPath}/status`,
  answer: statusSchema,
  staleTime: MESSENGER_STALE_MS,
});

/**
 * A status outside the list becomes null, and `chatStatusLine` then names just the kind of chat.
 */
const dialogInfoSchema = z.object({
  /** Of a group; of a channel its subscribers. */
  members: z.number().int().nullish().catch(null),
  /** How long ago the other person of a private chat was there. */
  status: z.enum(["online", "recently", "last_week", "last_month", "offline"]).nullish().catch(null),
  last_seen: optionalText,
});

const { useQuery: useTelegramDialog } = defineQuery({
  path: (chatId: string) => apiPath`/v1/messenger/telegram/dialogs/${chatId}`,
  answer: dialogInfoSchema,
  staleTime: MESSENGER_DIALOG_REFRESH_MS,
});
/**
 * Repeats the request while the hook is in use, because somebody's presence changes without
 * anything being done here.
 */
export const useDialogInfo = (chatId: string | null) =>
  useTelegramDialog(chatId, { query: { refetchInterval: MESSENGER_DIALOG_REFRESH_MS } });

/**
 * Also the name by which edits, deletions and reactions below refer to a chat's history, so a
 * change here has to reach all of them.
 */
export const messagesPath = (chatId: string) => apiPath`/v1/messenger/telegram/dialogs/${chatId}/messages`;
const messagePath = ({ chatId, messageId }: MessageAddress) =>
  apiPath`/v1/messenger/telegram/dialogs/${chatId}/messages/${messageId}`;

interface MessageAddress {
  chatId: string;
  messageId: number;
}

export const historyPageSchema = z.object({
  items: answerList(messengerMessageSchema),
  /** Leads to the next older page; the oldest one has none. */
  next_before_id: z.number().int().nullish(),
});
export type HistoryPage = z.infer<typeof historyPageSchema>;

/** One page of a chat's messages, without `before_id` the newest. */
export const { fetch: listTelegramMessages } = defineQuery({
  // `next_before_id` of one page is the `before_id` of the next older one. `as const` keeps path
  // and parameters a pair.
  path: ({ chatId, before_id }: { chatId: string; before_id?: number }) =>
    [messagesPath(chatId), { limit: MESSENGER_HISTORY_PAGE, before_id }] as const,
  answer: historyPageSchema,
});

const foundMessageSchema = z.object({
  /** Unique within its chat. */
  id: z.number(),
  chat_id: z.string(),
  chat_title: z.string().catch(""),
  date: z.string().catch(""),
  sender_name: z.string().catch(""),
  text: z.string().catch(""),
});

/** Finds messages of every connected messenger. */
export const { useQuery: useTelegramSearch } = defineQuery({
  path: (search: { q: string; limit: number }) => [`${messengerPath}/search`, search],
  answer: answerList(foundMessageSchema),
  staleTime: MESSENGER_STALE_MS,
});
/**
 * " oak " searches for "oak", at most 30 messages. A text of nothing but spaces passes null in
 * place of a search.
 */
export function useMessengerSearch(text: string) {
  const q = text.trim();
  return useTelegramSearch(q === "" ? null : { q, limit: MESSENGER_SEARCH_LIMIT });
}

interface NewText {
  chatId: string;
  text: string;
  /** The message that it answers. */
  replyToId?: number | undefined;
}

/**
 * Names no change to the history, unlike editing, so the caller has to put the new message there.
 * Only the list of chats is refreshed.
 */
export const sendTelegramMessage = defineMutation({
  name: "send",
  path: ({ chatId }: NewText) => messagesPath(chatId),
  body: ({ text, replyToId }) => ({ text, reply_to_id: replyToId }),
  answer: messengerMessageSchema,
  refreshes: [dialogsPath],
});

interface NewFile {
  chatId: string;
  file: File;
  caption?: string | undefined;
  replyToId?: number | undefined;
}

export const sendTelegramMedia = defineMutation({
  name: "sendMedia",
  path: ({ chatId }: NewFile) => apiPath`/v1/messenger/telegram/dialogs/${chatId}/messages/media`,
  // A form carries only texts and files, so the number is written as text. The comparison with
  // `undefined` lets a 0 through, which a check for truth would drop.
  body: ({ file, caption, replyToId }) =>
    formOf({
      file,
      caption: caption ?? null,
      reply_to_id: replyToId === undefined ? null : String(replyToId),
    }),
  answer: messengerMessageSchema,
  request: { timeoutMs: FILE_SEND_TIMEOUT_MS },
  refreshes: [dialogsPath],
});

export const { useMutation: useEditTelegramMessage } = defineMutation({
  name: "edit",
  method: "PATCH",
  path: (edit: MessageAddress & { text: string }) => messagePath(edit),
  body: ({ text }) => ({ text }),
  answer: messengerMessageSchema,
  // Built from the input alone, so it can be told without the answer; `keeps` below takes the
  // message as the service returned it.
  shows: ({ chatId, messageId, text }) => ({
    path: messagesPath(chatId),
    id: messageId,
    change: { text, edited: true },
  }),
  keeps: (message, { chatId }) => ({ path: messagesPath(chatId), id: message.id, change: message }),
  refreshes: [dialogsPath],
});

export const { useMutation: useDeleteTelegramMessage } = defineMutation({
  name: "_delete",
  method: "DELETE",
  path: messagePath,
  answer: z.unknown(),
  // A null change stands for the whole message, where the other mutations name the fields that
  // differ.
  shows: ({ chatId, messageId }) => ({ path: messagesPath(chatId), id: messageId, change: null }),
  refreshes: [dialogsPath],
});

/**
 * Takes the message's present reactions along with its identifier, because the new counts are
 * worked out from them and not from an answer.
 */
interface NewReaction {
  chatId: string;
  message: Pick<MessengerMessage, "id" | "reactions">;
  /** An empty one takes the user's reaction back. */
  emoji: string;
}

export const { useMutation: useReactToTelegramMessage } = defineMutation({
  name: "react",
  path: ({ chatId, message }: NewReaction) =>
    apiPath`/v1/messenger/telegram/dialogs/${chatId}/messages/${message.id}/reaction`,
  body: ({ emoji }) => ({ emoji }),
  answer: z.unknown(),
  // With 👍3 of which one is the user's, choosing 🔥 gives 👍2 and 🔥1; an empty emoji gives just 👍2.
  shows: ({ chatId, message, emoji }) => ({
    path: messagesPath(chatId),
    id: message.id,
    change: { reactions: applyReaction(message.reactions, emoji) },
  }),
  refreshes: [dialogsPath],
});

interface Forward {
  chatId: string;
  /** All those of an album. */
  messageIds: readonly number[];
  toChatId: string;
}

export const { useMutation: useForwardTelegramMessages } = defineMutation({
  name: "forward",
  // The path names the chat that the messages come from, the body the one that they go to.
  path: ({ chatId }: Forward) => apiPath`/v1/messenger/telegram/dialogs/${chatId}/messages/forward`,
  body: ({ messageIds, toChatId }) => ({ message_ids: messageIds, to_chat_id: toChatId }),
  answer: z.unknown(),
  refreshes: [dialogsPath],
});

/**
 * Changes no list and refreshes none. `VoiceNote` stores the text under a key of its own.
 */
export const { useMutation: useTranscribeTelegramMessage } = defineMutation({
  name: "transcript",
  path: ({ chatId, messageId }: MessageAddress) =>
    apiPath`/v1/messenger/telegram/dialogs/${chatId}/messages/${messageId}/transcript`,
  /** Empty where nobody speaks. */
  answer: z.object({ text: z.string() }),
  request: { timeoutMs: TRANSCRIPT_TIMEOUT_MS },
});

export const { useMutation: useMarkTelegramDialogRead } = defineMutation({
  name: "markRead",
  path: ({ chatId }: { chatId: string }) => apiPath`/v1/messenger/telegram/dialogs/${chatId}/read`,
  answer: z.unknown(),
  // Sets the count in the list of chats to zero. Entries there are found by the chat's identifier,
  // not by a message's.
  shows: ({ chatId }) => ({ path: dialogsPath, id: chatId, change: { unread_count: 0 } }),
});

/**
 * Sends the state that is wanted, true or false, and not a request to switch. The caller therefore
 * has to pass the opposite of the present one.
 */
export const { useMutation: usePinTelegramDialog } = defineMutation({
  name: "pinDialog",
  path: ({ chatId }: { chatId: string; pinned: boolean }) =>
    apiPath`/v1/messenger/telegram/dialogs/${chatId}/pin`,
  body: ({ pinned }) => ({ pinned }),
  answer: z.unknown(),
  shows: ({ chatId, pinned }) => ({ path: dialogsPath, id: chatId, change: { pinned } }),
  refreshes: [dialogsPath],
});

export const { useMutation: useArchiveTelegramDialog } = defineMutation({
  name: "archiveDialog",
  path: ({ chatId }: { chatId: string; archived: boolean }) =>
    apiPath`/v1/messenger/telegram/dialogs/${chatId}/archive`,
  body: ({ archived }) => ({ archived }),
  answer: z.unknown(),
  // Sets only the flag; the entry itself isn't taken out of the list, so whoever shows the chats
  // must tell archived ones apart by it.
  shows: ({ chatId, archived }) => ({ path: dialogsPath, id: chatId, change: { archived } }),
  refreshes: [dialogsPath],
});
