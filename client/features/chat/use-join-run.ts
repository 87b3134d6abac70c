/*
 * Watches for a conversation whose history ends with a user's question while no turn is under way
 * here. It then asks for the conversation's run and, unless that has ended, hands its id and the
 * question to the store's joinRun.
 */
import { useEffect, useEffectEvent } from "react";
import { useChatHistory, useConversationRun } from "./chat-api";
import { isDraftSession, sessionOf } from "./chat-records";
import { ChatStore } from "./chat-store";
import { endCodes } from "./turn/run-events";

/** A chat that ends with a question may be getting its answer right now, asked on another device. */
export function useJoinRun(conversationId: string, isOwn: boolean): void {
  const { data: history } = useChatHistory(conversationId);
  const isBusyHere = ChatStore((state) => sessionOf(state, conversationId).turn !== undefined);
  const question = history?.at(-1);
  const mayHaveRun = isOwn && !isBusyHere && !isDraftSession(conversationId) && question?.role === "user";
  const { data: run } = useConversationRun(mayHaveRun ? conversationId : null, { query: { staleTime: 0 } });
  const runId = mayHaveRun && run && !endCodes.has(run.status) ? run.run_id : undefined;

  // An effect event sees the newest question without being a dependency, so a history that is
  // loaded again doesn't join the same run once more.
  const join = useEffectEvent((id: string) =>
    ChatStore.getState().joinRun(conversationId, question?.content ?? "", id),
  );
  useEffect(() => {
    if (runId) join(runId);
  }, [runId]);
}
