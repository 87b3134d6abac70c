import { queryOptions, skipToken, useQuery } from "@tanstack/react-query";
import { z } from "zod";
import type { CircleScope } from "~/client/api/circle-header";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { definePages } from "~/client/api/pages";
import { apiPath } from "~/client/api/path";
import type { ScopedRequestOptions } from "~/client/api/request-options";
import { answerList, listOf } from "~/client/api/valid-items";
import { queryClient, refreshQueries } from "~/client/base/query-cache";
import {
  type CallDecision,
  isDraftSession,
  mentionSchema,
  runRecordSchema,
  suggestionSchema,
} from "./chat-records";

const conversationsPath = "/v1/conversations";

/* Conversations */

const conversationSchema = z.object({
  id: z.string(),
  title: z.string().nullish(),
  updated_at: z.string().nullish(),
  /** The circle's member who began it. */
  by: z.object({ name: z.string() }).nullish(),
});
export type Conversation = z.infer<typeof conversationSchema>;

const conversationsLimit = 100;
const CONVERSATIONS_STALE_MS = 30_000;

export const { useList: useConversations } = definePages({
  path: () => [conversationsPath, { limit: conversationsLimit }] as const,
  answer: z.object({ items: answerList(conversationSchema), next_cursor: z.string().nullish() }),
  staleTime: CONVERSATIONS_STALE_MS,
});

export const { useQuery: useConversation } = defineQuery({
  path: (id: string) => apiPath`/v1/conversations/${id}`,
  answer: conversationSchema,
});

/** Begins a conversation, once for each idempotency key. */
export const { fetch: createConversation } = defineMutation({
  name: "createConversation",
  path: conversationsPath,
  body: () => ({}),
  answer: conversationSchema,
  refreshes: [conversationsPath],
});

export const { useMutation: useAmendConversation } = defineMutation({
  name: "amendConversation",
  method: "PATCH",
  path: ({ id }: { id: string; title: string }) => apiPath`/v1/conversations/${id}`,
  body: ({ title }) => ({ title }),
  answer: z.unknown(),
  shows: ({ id, title }) => ({ path: conversationsPath, id, change: { title } }),
  refreshes: [conversationsPath],
});

export const { useMutation: useDeleteConversation } = defineMutation({
  name: "deleteConversation",
  method: "DELETE",
  path: ({ id }: { id: string }) => apiPath`/v1/conversations/${id}`,
  answer: z.unknown(),
  refreshes: [conversationsPath],
});

export const { useMutation: useDeleteAllConversations } = defineMutation({
  name: "deleteAllConversations",
  method: "DELETE",
  path: conversationsPath,
  answer: z.unknown(),
  refreshes: [conversationsPath],
});

const { path: telegramConversationPath, fetch: openTelegramConversation } = defineMutation({
  name: "openTelegramConversation",
  path: "/v1/conversations/channel/telegram",
  answer: conversationSchema,
});

/** The chat of the Telegram bot. There is one, and it begins when somebody first asks for it. */
export const useTelegramConversation = () =>
  useQuery({
    queryKey: [telegramConversationPath()],
    queryFn: ({ signal }) => openTelegramConversation(undefined, { signal }),
    staleTime: "static",
    retry: false,
  });

/** A message or an answer has come: the lists and the histories are old. */
export const refreshConversations = () => refreshQueries(conversationsPath);

/* History */

const historyItemSchema = z.object({
  /** Whatever isn't the user's is the assistant's. */
  role: z.string(),
  content: z.string(),
  attachments: listOf(z.string()).optional(),
  mentions: listOf(mentionSchema).optional(),
  actions: listOf(suggestionSchema).optional(),
});
export type HistoryItem = z.infer<typeof historyItemSchema>;

const HISTORY_PAGE_SIZE = 100;
const historyPath = (id: string) => apiPath`/v1/conversations/${id}/messages`;

export const { fetch: readHistoryPage } = defineQuery({
  path: ({ id, cursor }: { id: string; cursor: string | undefined }) =>
    [historyPath(id), { limit: HISTORY_PAGE_SIZE, cursor }] as const,
  answer: z.object({ items: answerList(historyItemSchema), next_cursor: z.string().nullish() }),
});

interface HistoryPage {
  /** Leads to this page; the first one has none. */
  cursor: string | undefined;
  items: readonly HistoryItem[];
}

/** Reads a conversation to its end. Of the pages that are known only the last one is asked for again. */
async function readHistory(
  id: string,
  known: readonly HistoryPage[],
  request: ScopedRequestOptions,
): Promise<readonly HistoryPage[]> {
  const last = known.at(-1);
  const pages = known.slice(0, -1);
  let cursor = last?.cursor;
  do {
    const { items, next_cursor } = await readHistoryPage({ id, cursor }, request);
    const hasMoved = pages.length < known.length && !beginsWith(items, last?.items ?? []);
    // Something has been deleted, so that every page may hold others now.
    if (hasMoved) return readHistory(id, [], request);
    pages.push({ cursor, items });
    cursor = next_cursor || undefined;
  } while (cursor !== undefined);
  return pages;
}

const beginsWith = (items: readonly HistoryItem[], start: readonly HistoryItem[]): boolean =>
  start.every(({ role, content }, index) => items[index]?.role === role && items[index].content === content);

export const historyQueryKey = (id: string) => [historyPath(id)];

const historyOptions = (id: string) =>
  queryOptions({
    queryKey: historyQueryKey(id),
    queryFn: ({ signal, queryKey }) =>
      readHistory(id, queryClient.getQueryData<readonly HistoryPage[]>(queryKey) ?? [], { signal }),
    staleTime: CONVERSATIONS_STALE_MS,
    // Reading a long chat to its end takes many requests, one after another.
    gcTime: Number.POSITIVE_INFINITY,
  });

const joinHistory = (pages: readonly HistoryPage[]): readonly HistoryItem[] =>
  pages.flatMap(({ items }) => items);

/** The messages of a conversation, oldest first. A new chat has none. */
export function useChatHistory(sessionKey: string) {
  const options = historyOptions(sessionKey);
  const queryFn = isDraftSession(sessionKey) ? skipToken : options.queryFn;
  return useQuery({ ...options, queryFn, select: joinHistory });
}

/** What was asked last in a conversation, on whichever device. */
export async function readLatestQuestion(
  { conversationId: id, space }: RunAddress,
  signal: AbortSignal,
): Promise<string> {
  const known = queryClient.getQueryData(historyOptions(id).queryKey) ?? [];
  const history = joinHistory(await readHistory(id, known, { signal, circle: space }));
  return history.findLast(({ role }) => role === "user")?.content ?? "";
}

/** How many messages the history holds, as far as this page has read it. */
export function knownHistoryLength(id: string): number | undefined {
  const pages = queryClient.getQueryData(historyOptions(id).queryKey);
  return pages && joinHistory(pages).length;
}

/* Turns. Whoever calls these says in which space. */

export const { fetch: sendChatMessage } = defineMutation({
  name: "sendChatMessage",
  path: ({ id }: { id: string; text: string; attachments: string[]; mentions: string[] }) => historyPath(id),
  body: ({ text, attachments, mentions }) => ({
    text,
    ...(attachments.length > 0 && { attachments }),
    ...(mentions.length > 0 && { mentions }),
  }),
  answer: z.object({ run_id: z.string().min(1) }),
});

/** Takes a message back that was sent with this key, and its answer with it. */
export const { fetch: withdrawMessage } = defineMutation({
  name: "withdrawMessage",
  method: "DELETE",
  path: ({ id, key }: { id: string; key: string }) => apiPath`/v1/conversations/${id}/sends/${key}`,
  answer: z.unknown(),
  refreshes: [conversationsPath],
});

/** A run and the conversation to whose latest message it belongs. */
export interface RunAddress {
  conversationId: string;
  runId: string;
  space: CircleScope;
}

/** In a circle a run is known by its conversation only. */
const runPath = ({ conversationId, runId, space }: RunAddress): string =>
  space === "own" ? apiPath`/v1/agent/runs/${runId}` : apiPath`/v1/conversations/${conversationId}`;

export const runEventsPath = (run: RunAddress): string => `${runPath(run)}/events`;

export const { fetch: readRun } = defineQuery({
  path: (run: RunAddress) => (run.space === "own" ? runPath(run) : `${runPath(run)}/run`),
  answer: runRecordSchema.nullable(),
});

/** The latest run of a conversation, whoever began it. */
export const { useQuery: useConversationRun } = defineQuery({
  path: (conversationId: string) => apiPath`/v1/conversations/${conversationId}/run`,
  answer: runRecordSchema.nullable(),
});

const answersTo = (decisions: readonly CallDecision[]) =>
  Object.fromEntries(decisions.map(({ call, isAllowed }) => [call.toolCallId, isAllowed]));

export const { fetch: submitRunApprovals } = defineMutation({
  name: "submitRunApprovals",
  path: ({ run }: { run: RunAddress; decisions: readonly CallDecision[] }) => `${runPath(run)}/approvals`,
  body: ({ decisions }) => answersTo(decisions),
  answer: z.unknown(),
});

/** Has something mended that the check before sending has found. */
export const { fetch: fixFinding } = defineMutation({
  name: "fixFinding",
  path: ({ runId, callId }: { runId: string; callId: string; finding: string; file: string | undefined }) =>
    apiPath`/v1/agent/runs/${runId}/approvals/${callId}/fix`,
  body: ({ finding, file }) => ({ finding, file }),
  answer: runRecordSchema,
});

export const { fetch: cancelRun } = defineMutation({
  name: "cancelRun",
  path: (run: RunAddress) => `${runPath(run)}/cancel`,
  answer: z.unknown(),
});

/* What the owner of a space can do to a member's run. The first decision counts. */

export const { useMutation: useDecideMemberRun } = defineMutation({
  name: "decideMemberRun",
  path: ({ id }: { id: string; decisions: readonly CallDecision[] }) =>
    apiPath`/v1/conversations/${id}/approvals`,
  body: ({ decisions }) => answersTo(decisions),
  answer: z.unknown(),
  refreshes: [conversationsPath],
});

export const { useMutation: useCancelMemberRun } = defineMutation({
  name: "cancelMemberRun",
  path: ({ id }: { id: string }) => apiPath`/v1/conversations/${id}/cancel`,
  answer: z.unknown(),
  refreshes: [conversationsPath],
});
