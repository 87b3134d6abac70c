import { apiErrorKeyForCode } from "~/client/api/error-texts";
import { useTranslation } from "~/client/i18n/use-translation";
import { AssistantMarkdown } from "~/client/shared/markdown/assistant-markdown";
import type { ChatTurn } from "../chat-records";
import { ChatStore } from "../chat-store";
import { RunStatusLine } from "../narration/run-status-line";
import { RunTrace } from "../narration/run-trace";
import { ParkedCalls } from "./parked-calls";

interface LiveAnswerProps {
  sessionKey: string;
  turn: ChatTurn;
}

/** The answer that is being written: what the assistant does, what it has said, and what it waits for. */
export function LiveAnswer({ sessionKey, turn }: LiveAnswerProps) {
  const { t } = useTranslation("chat");
  const { messageId, runId, buffer, activity, park } = turn;
  return (
    <div className="flex flex-col gap-1.5">
      {park ? <RunTrace entries={activity} /> : <RunStatusLine turn={turn} />}
      {buffer !== "" && <AssistantMarkdown text={buffer} messageId={runId ?? messageId} streaming={!park} />}
      {park && (
        <ParkedCalls
          key={park.key}
          title={t("approval.title")}
          help={t("approval.body")}
          pending={park.pending}
          submitting={park.submitting}
          errorKey={
            park.errorCode ? (apiErrorKeyForCode(park.errorCode) ?? "errors:common.unexpected") : null
          }
          onDecide={(decisions) => ChatStore.getState().approve(sessionKey, decisions)}
        />
      )}
    </div>
  );
}
