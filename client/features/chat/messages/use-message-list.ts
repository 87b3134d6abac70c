import { useMemo } from "react";
import { isNotFound } from "~/client/api/errors";
import { useChatHistory } from "../chat-api";
import { type ChatLocalMessage, type ChatSession, resolveSessionKey, sessionOf } from "../chat-records";
import { ChatStore } from "../chat-store";
import { missingConnectionProvider } from "../turn/run-events";
import { mergeChatHistory } from "./merge-history";

/** What a chat shows: its messages, and the answer that is being written. */
export function useMessageList(sessionKey: string) {
  const key = ChatStore((state) => resolveSessionKey(state, sessionKey));
  const session = ChatStore((state) => sessionOf(state, sessionKey));
  const { data: history, isLoading, error, isFetching, refetch } = useChatHistory(key);
  const messages = useMemo(
    () => mergeChatHistory(history ?? [], session.messages),
    [history, session.messages],
  );
  // A chat that was begun here is whole without its history.
  const isWhole = session.messages[0]?.historyLength === 0;
  return {
    messages,
    turn: session.turn,
    /** The answer that has come last, while the page was open. */
    newestAnswerId: session.lastCommittedRunId,
    next: useMemo(() => nextSteps(messages.at(-1), session), [messages, session]),
    history: error ? "failed" : isLoading && !isWhole ? "loading" : "ready",
    /** Nobody has it any more: there is nothing to try again. */
    isGone: isNotFound(error),
    isRetrying: isFetching,
    retryHistory: () => void refetch(),
  } as const;
}

/** What may follow an answer. The account that it lacks is asked for while it is still being written. */
function nextSteps(
  last: ChatLocalMessage | undefined,
  { turn, suggestions, lastCommittedRunId }: ChatSession,
) {
  const answer = turn ?? (last?.role === "assistant" ? last : undefined);
  if (!answer) return undefined;
  const offered = turn ? [] : (((last?.id === lastCommittedRunId && suggestions) || last?.actions) ?? []);
  const result = answer.activity?.findLast((entry) => entry.result)?.result;
  const missing = missingConnectionProvider(result);
  const isOffered = offered.some(({ kind, provider }) => kind === "connect" && provider === missing);
  return { suggestions: offered, missingProvider: isOffered ? undefined : missing };
}
export type NextSteps = NonNullable<ReturnType<typeof nextSteps>>;
