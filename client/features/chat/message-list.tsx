/*
 * Shows a chat as one scrolling list: the stored messages, the answer that is being written, and
 * the suggested next steps. `useMessageList` supplies all three along with the state of the
 * history; they are joined into rows, and `draw` renders each row for `ConversationView`. A chat
 * that is gone, or has no rows yet, gets a screen of its own instead. With rows at hand, a loading
 * or failed history shows only as a notice above them.
 */
import { type ReactNode, useCallback, useMemo } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { ConversationView } from "~/client/ui/conversation-view";
import { Spinner } from "~/client/ui/spinner";
import type { ChatLocalMessage, ChatTurn } from "./chat-records";
import { MessageListSkeleton } from "./message-list-skeleton";
import { type LiveMessage, type MessageActions, MessageBubble } from "./messages/message-bubble";
import { Suggestions } from "./messages/suggestions";
import { type NextSteps, useMessageList } from "./messages/use-message-list";
import { usePreparedAnswers } from "./messages/use-prepared-answers";
import { ChatNotFound } from "./screen/chat-not-found";
import type { SendMessage } from "./use-composer";

interface MessageListProps extends MessageActions {
  sessionKey: string;
  /** Sends what an answer suggests as a reply. Without it there are no replies to choose from. */
  onSend?: SendMessage | undefined;
  /** Stands where there is nothing to read yet. */
  empty?: ReactNode;
}

/**
 * The three kinds share an `id`, which serves as the key. Only the last has `next`, and `draw`
 * tells it apart by that.
 */
type Row = ChatLocalMessage | LiveMessage | { id: string; next: NextSteps };

/** A chat from its first word to its thousandth message, held at its newest. */
export function MessageList({ sessionKey, onRetry, onDelete, onSend, empty }: MessageListProps) {
  const { t } = useTranslation("chat");
  const { messages, turn, next, newestAnswerId, history, isGone, isRetrying, retryHistory } =
    useMessageList(sessionKey);
  usePreparedAnswers(messages);
  // Whoever says something sees what comes of it.
  const said = messages.findLast(({ status }) => status === "queued" || status === "sending")?.id;
  const rows = useMemo((): readonly Row[] => {
    // The running turn goes last, as an assistant message with the text received so far: 12
    // messages and a turn make 13 rows.
    const shown = turn ? [...messages, liveMessage(turn)] : messages;
    // Next steps with no suggestions and no missing provider would draw an empty row, so they are
    // left out.
    const hasNext = next && (next.suggestions.length > 0 || next.missingProvider);
    return hasNext ? [...shown, { id: "next", next }] : shown;
  }, [messages, turn, next]);

  // The turn isn't among the dependencies, so streaming text alone doesn't make a new `draw`. Rows
  // other than the newest answer are set to `off`, whereas that one leaves `aria-live` to the
  // surrounding element.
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

  // Goes before the rows are looked at, so messages still at hand aren't shown for a chat that is
  // gone. The early returns have to stay below the hooks, which React needs in the same order on
  // each render.
  if (isGone) return <ChatNotFound />;
  // The order matters: `empty` appears only once the history is neither loading nor failed, so a
  // chat isn't called empty too early.
  if (rows.length === 0) {
    if (history === "loading") return <MessageListSkeleton />;
    if (history === "failed") return <HistoryUnavailable isRetrying={isRetrying} onRetry={retryHistory} />;
    return empty ?? <p className="m-auto text-muted text-sm">{t("list.empty")}</p>;
  }

  return (
    <div className="flex min-h-0 flex-1 flex-col">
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
          {t("error.historyUnavailable")}
          <Button variant="link" size="sm" busy={isRetrying} onClick={retryHistory}>
            {t(isRetrying ? "error.retryingHistory" : "error.retryHistory")}
          </Button>
        </p>
      )}
      <ConversationView
        label={t("list.label")}
        busy={turn !== undefined}
        items={rows}
        itemKey={keyOf}
        calledToEndBy={said}
      >
        {draw}
      </ConversationView>
    </div>
  );
}

/**
 * Defined outside the component, so the list gets the same function on each render.
 */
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

/**
 * Fills the place of the list when there is nothing else to show; with rows present, `MessageList`
 * puts the same text and retry into a narrow notice instead.
 */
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
