import { useMemo } from "react";
import { useChatHistory } from "../chat-api";
import { resolveSessionKey, sessionOf } from "../chat-records";
import { ChatStore } from "../chat-store";
import { mergeHistory } from "./merge-history";

/** What a chat shows: its messages, and the answer that is being written. */
export function useMessageList(sessionKey: string) {
  const key = ChatStore((state) => resolveSessionKey(state, sessionKey));
  const session = ChatStore((state) => sessionOf(state, sessionKey));
  const { data: history, isLoading, isError, isFetching, refetch } = useChatHistory(key);
  const messages = useMemo(() => mergeHistory(history ?? [], session.messages), [history, session.messages]);
  return {
    messages,
    turn: session.turn,
    history: isError ? "failed" : isLoading ? "loading" : "ready",
    isRetrying: isFetching,
    retryHistory: () => void refetch(),
  } as const;
}
