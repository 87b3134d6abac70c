/*
 * Draws a turn in progress, with its park field as the switch. While that is unset, a status line
 * that can stop the session stands above the streamed text. Once it is set, the trace takes that
 * line's place, the text no longer counts as streaming, and the approvals follow below.
 */
import { AssistantMarkdown } from "~/client/shared/markdown/assistant-markdown";
import { ChatApprovals } from "../approvals/chat-approvals";
import type { ChatTurn } from "../chat-records";
import { ChatStore } from "../chat-store";
import { RunStatusLine } from "../narration/run-status-line";
import { RunTrace } from "../narration/run-trace";

interface LiveAnswerProps {
  sessionKey: string;
  turn: ChatTurn;
}

/** The answer that is being written: what the assistant does, what it has said, and what it waits for. */
export function LiveAnswer({ sessionKey, turn }: LiveAnswerProps) {
  // A turn may have no runId, and messageId then identifies the text.
  const { messageId, runId, buffer, activity, park } = turn;
  return (
    <div className="flex flex-col gap-1.5">
      {park ? (
        <RunTrace entries={activity} />
      ) : (
        <RunStatusLine turn={turn} onStop={() => ChatStore.getState().stop(sessionKey)} />
      )}
      {buffer !== "" && <AssistantMarkdown text={buffer} messageId={runId ?? messageId} streaming={!park} />}
      {park && <ChatApprovals sessionKey={sessionKey} runId={runId} park={park} />}
    </div>
  );
}
