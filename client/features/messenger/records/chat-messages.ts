import { useMutation } from "@tanstack/react-query";
import { type CircleScope, currentCircleScope, noteSpace } from "~/client/api/circle-header";
import { defineQuery } from "~/client/api/endpoint";
import { isApiError } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { changeAnswers, pathOfKey, queryClient, readAnew, retryUnlessGone } from "~/client/base/query-cache";
import { dialogsPath, MESSENGER_STALE_MS, type MessengerMessage } from "~/client/shared/chats/chats-api";
import {
  historyPageSchema,
  listTelegramMessages,
  messagesPath,
  sendTelegramMedia,
  sendTelegramMessage,
} from "../messenger-api";
import {
  type ChatHistory,
  hasGap,
  historyOf,
  withNewEnd,
  withOlderPage,
  withSentMessage,
} from "./chat-history";

const MESSENGER_HISTORY_REFRESH_MS = 60_000;

/** After a longer absence a chat begins anew with its newest messages. */
const mostPagesToCatchUp = 5;

const history = defineQuery({
  path: messagesPath,
  answer: historyPageSchema,
  staleTime: MESSENGER_STALE_MS,
});

interface ChatMessages {
  state: "loading" | "ready" | "error";
  error: Error | null;
  /** The oldest first. */
  items: readonly MessengerMessage[];
  /** There are older ones. */
  hasMore: boolean;
  isLoadingMore: boolean;
  loadMore: () => void;
  retry: () => void;
}

/**
 * A chat's messages, as far back as they have been read. While they are shown the newest are read anew, and what one has
 * read before stays. Waits while the chat is null.
 */
export function useMessengerHistory(chatId: string | null): ChatMessages {
  const { data, error, refetch } = history.useQuery(chatId, {
    query: {
      queryFn: ({ signal }) => readNewest(chatId ?? "", signal),
      refetchInterval: MESSENGER_HISTORY_REFRESH_MS,
      structuralSharing: false,
      retry: (failures, failure) => retryUnlessGone(failures, failure) && !isRefusal(failure),
    },
  });
  const older = useMutation({ mutationFn: readOlder, onError: (failure) => showFailure(failure) });
  return {
    state: data ? "ready" : error ? "error" : "loading",
    error,
    items: data?.items ?? nothing,
    hasMore: typeof data?.next_before_id === "number",
    isLoadingMore: older.isPending && older.variables === chatId,
    loadMore: () => chatId !== null && older.mutate(chatId),
    retry: () => void refetch(),
  };
}

/** Always the same, for whoever watches for changes. */
const nothing: never[] = [];

/** Whether the service won't show the chat, as one that is off-limits. */
const isRefusal = (error: unknown) => isApiError(error) && error.status === 403;

async function readNewest(chatId: string, signal: AbortSignal): Promise<ChatHistory> {
  const known = () => queryClient.getQueryData<ChatHistory>(history.queryKey(chatId));
  let newest = historyOf(await listTelegramMessages({ chatId }, { signal }));
  const isWithinReach = (pages: number) => pages < mostPagesToCatchUp || known()?.isDoubted;
  for (let pages = 1; hasGap(known(), newest) && isWithinReach(pages); pages++) {
    const before_id = newest.next_before_id ?? 0;
    newest = withOlderPage(newest, before_id, await listTelegramMessages({ chatId, before_id }, { signal }));
  }
  return withNewEnd(known(), newest);
}

async function readOlder(chatId: string): Promise<void> {
  const known = queryClient.getQueryData<ChatHistory>(history.queryKey(chatId));
  const beforeId = known?.next_before_id;
  if (typeof beforeId !== "number") return;
  const circle = currentCircleScope();
  const isInPlace = noteSpace(circle);
  const page = await listTelegramMessages({ chatId, before_id: beforeId }, { circle });
  if (isInPlace(messagesPath(chatId))) {
    changeHistory(chatId, (known) => withOlderPage(known, beforeId, page));
  }
}

function changeHistory(chatId: string, change: (known: ChatHistory) => ChatHistory): void {
  const path = messagesPath(chatId);
  changeAnswers(({ queryKey }) => pathOfKey(queryKey) === path, change);
}

interface NewMessage {
  chatId: string;
  text: string;
  /** The text is its caption. */
  file?: File | undefined;
  replyToId?: number | undefined;
}

/** Sends a message, which then stands in the chat. */
export async function sendToChat(
  { text, file, ...message }: NewMessage,
  circle: CircleScope,
): Promise<MessengerMessage> {
  const sent = await (file
    ? sendTelegramMedia.fetch({ ...message, file, caption: text || undefined }, { circle })
    : sendTelegramMessage.fetch({ ...message, text }, { circle }));
  showSent(message.chatId, sent, circle);
  return sent;
}

/** Looks among a chat's newest messages for one that was sent. */
export async function findSent(
  chatId: string,
  find: (messages: readonly MessengerMessage[]) => MessengerMessage | undefined,
  circle: CircleScope,
): Promise<MessengerMessage | undefined> {
  const { items } = historyOf(await listTelegramMessages({ chatId }, { circle }));
  const found = find(items);
  if (found) showSent(chatId, found, circle);
  return found;
}

function showSent(chatId: string, message: MessengerMessage, circle: CircleScope): void {
  const isInPlace = noteSpace(circle);
  if (isInPlace(messagesPath(chatId))) changeHistory(chatId, (known) => withSentMessage(known, message));
}

/** Reads a chat, as far as it is known, and the list of chats anew. Is busy until they are there. */
export const useRefreshChat = () =>
  useMutation({
    mutationFn(chatId: string) {
      changeHistory(chatId, (known) => ({ ...known, isDoubted: true }));
      return readAnew(dialogsPath);
    },
  });
