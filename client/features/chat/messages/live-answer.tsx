import { AssistantMarkdown } from "~/client/shared/markdown/assistant-markdown";
import type { ChatTurn } from "../chat-records";
import { RunTrace } from "../narration/run-trace";
import { ParkedCalls } from "./parked-calls";

interface LiveAnswerProps {
  sessionKey: string;
  turn: ChatTurn;
}

/** The answer that is being written: what the assistant does, what it has said, and what it waits for. */
export function LiveAnswer({
  sessionKey,
  turn: { messageId, runId, buffer, activity, park },
}: LiveAnswerProps) {
  return (
    <div className="flex flex-col gap-1.5">
      <RunTrace entries={activity} />
      {buffer !== "" && <AssistantMarkdown text={buffer} messageId={runId ?? messageId} streaming={!park} />}
      {park && <ParkedCalls sessionKey={sessionKey} park={park} />}
    </div>
  );
}
