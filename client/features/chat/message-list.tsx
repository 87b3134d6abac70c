import { ArrowDown } from "lucide-react";
import { type ReactNode, useCallback, useMemo, useRef, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { Spinner } from "~/client/ui/spinner";
import { VirtualList } from "~/client/ui/virtual-list";
import type { ChatLocalMessage, ChatTurn } from "./chat-records";
import { type LiveMessage, type MessageActions, MessageBubble } from "./messages/message-bubble";
import { MessageListSkeleton } from "./messages/message-list-skeleton";
import { Suggestions } from "./messages/suggestions";
import { type NextSteps, useMessageList } from "./messages/use-message-list";
import { usePreparedAnswers } from "./messages/use-prepared-answers";
import type { SendMessage } from "./use-composer";

interface MessageListProps extends MessageActions {
  sessionKey: string;
  /** Sends what an answer suggests as a reply. Without it there are no replies to choose from. */
  onSend?: SendMessage | undefined;
  /** Stands where there is nothing to read yet. */
  empty?: ReactNode;
}

type Row = ChatLocalMessage | LiveMessage | { id: string; next: NextSteps };

/** Less than this from its end, the list follows what is added there. */
const followsWithinPx = 64;

/** A chat from its first word to its thousandth message, held at its newest. */
export function MessageList({ sessionKey, onRetry, onDelete, onSend, empty }: MessageListProps) {
  const { t } = useTranslation("chat");
  const { messages, turn, next, newestAnswerId, history, isGone, isRetrying, retryHistory } =
    useMessageList(sessionKey);
  usePreparedAnswers(messages);
  const scroller = useRef<HTMLDivElement>(null);
  const [isAtEnd, setAtEnd] = useState(true);
  // Whoever says something sees what comes of it.
  const said = messages.findLast(({ status }) => status === "queued" || status === "sending")?.id;
  const rows = useMemo((): readonly Row[] => {
    if (turn) return [...messages, liveMessage(turn)];
    const hasNext = next && (next.suggestions.length > 0 || next.missingProvider);
    return hasNext ? [...messages, { id: "next", next }] : messages;
  }, [messages, turn, next]);

  const draw = useCallback(
    (row: Row) => (
      // Read out is an answer that has just come, as a whole, and not what scrolling brings back.
      <div
        className="pb-3"
        aria-live={row.id === newestAnswerId ? undefined : "off"}
        aria-atomic={row.id === newestAnswerId}
      >
        {"next" in row ? (
          <Suggestions next={row.next} onSend={onSend} />
        ) : (
          <MessageBubble sessionKey={sessionKey} message={row} onRetry={onRetry} onDelete={onDelete} />
        )}
      </div>
    ),
    [sessionKey, newestAnswerId, onRetry, onDelete, onSend],
  );

  if (rows.length === 0) {
    if (history === "loading") return <MessageListSkeleton />;
    if (isGone) return <p className="m-auto text-muted text-sm">{t("errors:api.notFound")}</p>;
    if (history === "failed") return <HistoryUnavailable isRetrying={isRetrying} onRetry={retryHistory} />;
    return empty ?? <p className="m-auto text-muted text-sm">{t("list.empty")}</p>;
  }

  return (
    <div className="relative flex min-h-0 flex-1 flex-col">
      {history === "loading" && (
        <p role="status" className="flex items-center justify-center gap-2 py-2 text-muted text-subtitle">
          <Spinner />
          {t("list.loading")}
        </p>
      )}
      {history === "failed" && (
        <p
          role="alert"
          className="flex items-center justify-center gap-2 py-2 text-danger-text text-subtitle"
        >
          {t(isGone ? "errors:api.notFound" : "error.historyUnavailable")}
          {!isGone && (
            <Button variant="link" size="sm" busy={isRetrying} onClick={retryHistory}>
              {t(isRetrying ? "error.retryingHistory" : "error.retryHistory")}
            </Button>
          )}
        </p>
      )}
      <div
        ref={scroller}
        onScroll={({ currentTarget: { scrollHeight, clientHeight, scrollTop } }) =>
          setAtEnd(scrollHeight - clientHeight - scrollTop < followsWithinPx)
        }
        className="min-h-0 flex-1 overflow-y-auto overscroll-contain px-3 md:px-6"
      >
        <div
          role="log"
          aria-label={t("list.label")}
          aria-busy={turn !== undefined}
          className="mx-auto max-w-content py-4"
        >
          <VirtualList items={rows} itemKey={keyOf} estimatedHeight={88} heldAt="end" calledToEndBy={said}>
            {draw}
          </VirtualList>
        </div>
      </div>
      {!isAtEnd && (
        <Button
          variant="secondary"
          size="sm"
          className="absolute inset-x-0 bottom-3 mx-auto w-fit rounded-full shadow-overlay"
          onClick={() => scroller.current?.scrollTo({ top: scroller.current.scrollHeight })}
        >
          <ArrowDown aria-hidden />
          {t("list.jumpToLatest")}
        </Button>
      )}
    </div>
  );
}

const keyOf = ({ id }: Row) => id;

/** Known by its run, as the answer will be, so that it keeps its place when it is done. */
const liveMessage = (turn: ChatTurn): LiveMessage => ({
  id: turn.runId ?? `live-${turn.messageId}`,
  role: "assistant",
  text: turn.buffer,
  at: turn.startedAt,
  status: "sending",
  activity: turn.activity,
  turn,
});

function HistoryUnavailable({ isRetrying, onRetry }: { isRetrying: boolean; onRetry: () => void }) {
  const { t } = useTranslation("chat");
  return (
    <div role="alert" className="m-auto flex flex-col items-center gap-4 p-6 text-muted text-sm">
      {t("error.historyUnavailable")}
      <Button variant="outline" size="sm" busy={isRetrying} onClick={onRetry}>
        {t(isRetrying ? "error.retryingHistory" : "error.retryHistory")}
      </Button>
    </div>
  );
}
