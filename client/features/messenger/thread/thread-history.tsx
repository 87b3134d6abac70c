import {
  startTransition,
  useCallback,
  useDeferredValue,
  useEffect,
  useEffectEvent,
  useMemo,
  useRef,
  useState,
} from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import {
  type MessengerDialog,
  type MessengerMessage,
  messengerMessageSchema,
} from "~/client/shared/chats/chats-api";
import { Button } from "~/client/ui/button";
import { ConversationView } from "~/client/ui/conversation-view";
import { LoadError } from "~/client/ui/load-error";
import { Skeleton } from "~/client/ui/skeleton";
import { watchSight } from "~/client/ui/watch-sight";
import type { Outgoing } from "../composer/outbox";
import { notArrived } from "../composer/sent-message";
import type { useMessengerHistory } from "../records/chat-messages";
import { DaySeparator } from "./day-separator";
import type { MessageRights, ThreadDeeds } from "./message-deeds";
import { MessengerBubble } from "./messenger-bubble";
import { buildThreadSections, type ThreadRow } from "./thread-sections";

const AT_BOTTOM_PX = 80;
const readsAheadPx = 800;

interface ThreadHistoryProps {
  chat: MessengerDialog;
  history: ReturnType<typeof useMessengerHistory>;
  /** What is on its way to it. */
  outgoing: readonly Outgoing[];
  rights: MessageRights;
  deeds: ThreadDeeds;
  onAtEndChange: (isAtEnd: boolean) => void;
}

/** A day's key, or what was said on it. */
type Item = string | ThreadRow;

/** What was said in a chat, day by day. */
export function ThreadHistory(latest: ThreadHistoryProps) {
  // What was read further up is drawn between two frames, so that scrolling doesn't stop for it. What is said shows at once.
  const drawn = useDeferredValue(latest);
  const { chat, history, outgoing, rights, deeds, onAtEndChange } = hasSameEnd(latest, drawn)
    ? drawn
    : latest;
  const { t } = useTranslation("messenger");
  const { items: messages, state } = history;
  const isFramed = useIsPainted();
  const onTheirWay = useMemo(() => {
    const written = outgoing.filter(({ isPrepared }) => !isPrepared);
    return notArrived(written, messages).map(messageOnItsWay);
  }, [outgoing, messages]);
  const { firstDay, items } = useMemo(() => {
    const [first, ...later] = buildThreadSections([...messages, ...onTheirWay]);
    const items: Item[] = [...(first?.rows ?? [])];
    for (const { key, rows } of later) items.push(key, ...rows);
    return { firstDay: first?.key, items };
  }, [messages, onTheirWay]);

  const draw = useCallback(
    (item: Item) =>
      typeof item === "string" ? (
        <DaySeparator day={item} />
      ) : (
        <MessengerBubble
          chat={chat}
          row={item}
          quoted={quotedBy(item[0], messages)}
          isSending={onTheirWay.includes(item[0])}
          rights={rights}
          deeds={deeds}
        />
      ),
    [chat, messages, onTheirWay, rights, deeds],
  );

  // Messages of two chats may have the same identifier.
  const itemKey = useCallback((item: Item) => `${chat.id} ${keyOf(item)}`, [chat.id]);

  if (state === "loading") return <HistoryPlaceholder />;
  // The messages follow once the pane around them is on screen, so that neither holds up the page for long.
  if (!isFramed) return <div className="flex-1" />;
  if (state === "error") return <LoadError onRetry={history.retry} />;
  if (!firstDay) return <p className="m-auto p-6 text-muted text-sm">{t("chat.empty")}</p>;
  return (
    <ConversationView
      label={chat.title}
      items={items}
      itemKey={itemKey}
      hasRowKeys
      followsWithin={AT_BOTTOM_PX}
      calledToEndBy={outgoing.at(-1)?.date}
      onAtEndChange={onAtEndChange}
      before={
        <div className="flex h-22 flex-col justify-end">
          {history.hasMore && <EarlierButton history={history} />}
          <DaySeparator day={firstDay} />
        </div>
      }
    >
      {draw}
    </ConversationView>
  );
}

/** Whether nothing but earlier messages has come to what is drawn. */
const hasSameEnd = (latest: ThreadHistoryProps, drawn: ThreadHistoryProps): boolean => {
  const { items } = drawn.history;
  const earlier = latest.history.items.length - items.length;
  return (
    latest.outgoing === drawn.outgoing &&
    items.every((message, place) => message === latest.history.items[earlier + place])
  );
};

function useIsPainted(): boolean {
  const [isPainted, setPainted] = useState(false);
  useEffect(() => {
    const frame = requestAnimationFrame(() => startTransition(() => setPainted(true)));
    return () => cancelAnimationFrame(frame);
  }, []);
  return isPainted;
}

/** By its last message: an album whose beginning is read later stays the same. */
const keyOf = (item: Item): string => (typeof item === "string" ? item : String(item.at(-1)?.id));

const quotedBy = ({ reply_to_id }: MessengerMessage, messages: readonly MessengerMessage[]) =>
  reply_to_id ? messages.findLast(({ id }) => id === reply_to_id) : undefined;

/** Stands in the chat until the service has it. */
const messageOnItsWay = ({ text, date, fileName, replyTo }: Outgoing): MessengerMessage =>
  messengerMessageSchema.parse({
    // The chat's own are positive.
    id: -Date.parse(date),
    date,
    text,
    out: true,
    reply_to_id: replyTo?.id,
    media: fileName && { kind: "document", filename: fileName },
  });

/** Reads on by itself as soon as it comes into view, and on request after a failure. */
function EarlierButton({ history }: Pick<ThreadHistoryProps, "history">) {
  const { items, state, isLoadingMore, loadMore } = history;
  const { t } = useTranslation("messenger");
  const button = useRef<HTMLButtonElement>(null);
  const readOn = useEffectEvent(() => {
    if (state === "ready") loadMore();
  });
  // What has been read may have left it in view, of which the observer tells only once.
  useEffect(() => {
    if (button.current && items.length > 0 && !isLoadingMore) {
      return watchSight(button.current, readOn, readsAheadPx);
    }
  }, [items, isLoadingMore]);
  return (
    <Button
      ref={button}
      variant="outline"
      size="sm"
      className="mx-auto mb-auto"
      busy={isLoadingMore}
      onClick={loadMore}
    >
      {t("chat.loadOlder")}
    </Button>
  );
}

function HistoryPlaceholder() {
  return (
    <div
      aria-busy
      className="mx-auto flex w-full max-w-content flex-1 flex-col justify-end gap-3 px-3 pb-6 md:px-6"
    >
      <Skeleton className="h-14 w-3/5 rounded-2xl" />
      <Skeleton className="h-9 w-2/5 self-end rounded-2xl" />
      <Skeleton className="h-9 w-1/2 rounded-2xl" />
    </div>
  );
}
