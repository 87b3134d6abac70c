import { startTransition, useCallback, useEffect, useMemo, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import {
  type MessengerDialog,
  type MessengerMessage,
  messengerMessageSchema,
} from "~/client/shared/chats/chats-api";
import { Button } from "~/client/ui/button";
import { ConversationView } from "~/client/ui/conversation-view";
import { LoadError } from "~/client/ui/load-error";
import type { Outgoing } from "../composer/outbox";
import { notArrived } from "../composer/sent-message";
import type { useMessengerHistory } from "../records/chat-messages";
import { DaySeparator } from "./day-separator";
import type { MessageRights, ThreadDeeds } from "./message-deeds";
import { MessengerBubble } from "./messenger-bubble";
import { HistoryPlaceholder } from "./thread-placeholder";
import { buildThreadSections, type ThreadRow } from "./thread-sections";

const AT_BOTTOM_PX = 80;

interface ThreadHistoryProps {
  chat: MessengerDialog;
  history: ReturnType<typeof useMessengerHistory>;
  /** What is on its way to it. */
  outgoing: readonly Outgoing[];
  rights: MessageRights;
  canReact: boolean;
  deeds: ThreadDeeds;
  onAtEndChange: (isAtEnd: boolean) => void;
}

/** A day's key, or what was said on it. */
type Item = string | ThreadRow;

/** What was said in a chat, day by day. */
export function ThreadHistory({
  chat,
  history,
  outgoing,
  rights,
  canReact,
  deeds,
  onAtEndChange,
}: ThreadHistoryProps) {
  const { t } = useTranslation("messenger");
  const { items: messages, state } = history;
  const isFramed = useIsPainted();
  // Where the button was, its room stays, so that nothing moves when the oldest messages come.
  const [hadMore, setHadMore] = useState(history.hasMore);
  if (history.hasMore && !hadMore) setHadMore(true);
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
          canReact={canReact}
          deeds={deeds}
        />
      ),
    [chat, messages, onTheirWay, rights, canReact, deeds],
  );

  // Messages of two chats may have the same identifier.
  const itemKey = useCallback((item: Item) => `${chat.id} ${keyOf(item)}`, [chat.id]);

  if (state === "loading") return <HistoryPlaceholder />;
  // The messages follow once the pane around them is on screen, so that neither holds up the page for long.
  if (!isFramed) return <div className="flex-1" />;
  if (state === "error") return <LoadError onRetry={history.retry} />;
  if (items.length === 0) return <p className="m-auto p-6 text-muted text-sm">{t("chat.empty")}</p>;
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
        <div className={hadMore ? "flex h-22 flex-col justify-end" : undefined}>
          {history.hasMore && (
            <Button
              variant="outline"
              size="sm"
              className="mx-auto mb-auto"
              busy={history.isLoadingMore}
              onClick={history.loadMore}
            >
              {t("chat.loadOlder")}
            </Button>
          )}
          {firstDay && <DaySeparator day={firstDay} />}
        </div>
      }
    >
      {draw}
    </ConversationView>
  );
}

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
