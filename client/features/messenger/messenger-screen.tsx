/*
 * Lays out the page with the chat list beside one reading pane, and decides what that pane holds.
 * The address names the open chat, and the access state decides whether there are panes at all or
 * a NoChats view. The history is queried at this level as well, because its error helps to tell
 * whether the chat is hidden. OpenChat then reads the same history by chat id, hands it to
 * ChatThread and hears back whether the end is on screen, which decides what is marked as read.
 */
import { useCallback, useDeferredValue, useRef, useState } from "react";
import { FollowUpPicker } from "~/client/features/follow-ups/follow-up-picker";
import { useChatHiddenByOffLimits } from "~/client/features/off-limits/chat-off-limits";
import { OffLimitsDialogs } from "~/client/features/off-limits/off-limits-dialogs";
import { OffLimitsHiddenView } from "~/client/features/off-limits/off-limits-hidden-view";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { PageHeader } from "~/client/ui/page-header";
import { TwoPane } from "~/client/ui/two-pane";
import { useEscapeKey } from "~/client/ui/use-escape-key";
import { useSidebarTier } from "~/client/ui/use-sidebar-tier";
import { useDraftPlace } from "./composer/chat-drafts";
import { useOutgoing } from "./composer/outbox";
import { ChatList } from "./list/chat-list";
import { useMessengerAddress } from "./list/messenger-address";
import { NoChats, TelegramLapsedNotice } from "./list/no-chats";
import { useOpenChat } from "./list/use-chats";
import { useMessengerAccess, useStatusRecheck } from "./list/use-messenger-access";
import { useMessengerStatus } from "./messenger-api";
import { useMessengerHistory } from "./records/chat-messages";
import { ChatThread, type ChatThreadProps } from "./thread/chat-thread";
import { ownNameOf } from "./thread/own-name";
import { ThreadPlaceholder } from "./thread/thread-placeholder";
import { useMarkRead } from "./thread/use-mark-read";

/** The chats of all messengers in one list, beside the open one. */
export function MessengerScreen() {
  const { t } = useTranslation("messenger");
  const { chat: openId, show } = useMessengerAddress();
  const { access, isLoading, isTelegramLapsed, retry } = useMessengerAccess();
  // While access is still being checked the panes are already drawn, with the list shown as
  // loading, so that NoChats doesn't flash up first.
  const hasChats = access === "checking" || access === "ready";
  // The list answers a press at once; the chat is drawn in small steps after it.
  const chat = useDeferredValue(useOpenChat());
  // A hook can't be skipped, so null makes it wait: without access or without an open chat nothing
  // is read.
  const { error } = useMessengerHistory((hasChats && openId) || null);
  useStatusRecheck(error);
  const isHidden = useChatHiddenByOffLimits(openId, error);
  // Only null means that no chat is open. Undefined still counts as reading and gets the
  // ThreadPlaceholder, so the pane doesn't close while the chat is being found.
  const isReading = hasChats && (chat !== null || isHidden);
  const [isExpanded, setExpanded] = useState(false);
  const page = useRef<HTMLDivElement>(null);
  const isNarrow = useSidebarTier() !== "large";
  // When the chat fills the page, the header shrinks to a heading for screen readers and the
  // Telegram notice is held back.
  const takesAll = isReading && (isExpanded || isNarrow);
  // Closing a chat leaves isExpanded as it is, so the next one opens expanded too.
  useEscapeKey(isReading && isExpanded, page, () => setExpanded(false));
  const close = useCallback(() => show({ chat: undefined }), [show]);
  const toggleExpanded = useCallback(() => setExpanded((now) => !now), []);

  return (
    <div ref={page} className="flex min-h-0 flex-1 flex-col">
      {takesAll ? <h1 className="sr-only">{t("title")}</h1> : <MessengerHeader />}
      {isTelegramLapsed && !takesAll && <TelegramLapsedNotice />}
      {hasChats ? (
        <TwoPane
          listLabel={t("list.label")}
          list={<ChatList isLoading={isLoading || access === "checking"} />}
          open={isReading}
          expanded={isExpanded}
        >
          {isHidden ? (
            <OffLimitsHiddenView onClose={close} />
          ) : chat ? (
            <OpenChat
              key={chat.id}
              chat={chat}
              expanded={isExpanded}
              onToggleExpanded={toggleExpanded}
              onClose={close}
            />
          ) : chat === null ? (
            <p className="m-auto p-6 text-muted text-sm">{t("chat.pick")}</p>
          ) : (
            <ThreadPlaceholder onClose={close} />
          )}
        </TwoPane>
      ) : (
        <NoChats why={access} onRetry={retry} />
      )}
      <FollowUpPicker />
      <OffLimitsDialogs />
    </div>
  );
}

/** A chat counts as read once its end has been seen. */
function OpenChat(thread: Omit<ChatThreadProps, "history" | "outgoing" | "onAtEndChange">) {
  // The key on OpenChat mounts it anew for each chat, so this starts as true every time and isn't
  // carried over from the chat before.
  const [isAtEnd, setAtEnd] = useState(true);
  // Both are read at one moment: a message that arrives is never missing from the one and the other.
  const outgoing = useOutgoing(useDraftPlace(thread.chat.id));
  const history = useMessengerHistory(thread.chat.id);
  // Undefined while the end is out of sight or the history is empty. With items ending in 41 and
  // 42 it is 42 at the end, and undefined after scrolling up.
  useMarkRead(thread.chat, isAtEnd ? history.items.at(-1)?.id : undefined);
  return <ChatThread {...thread} history={history} outgoing={outgoing} onAtEndChange={setAtEnd} />;
}

function MessengerHeader() {
  const { t } = useTranslation("messenger");
  const { data: status } = useMessengerStatus();
  // Stays empty until the status has been read and names an account, and the subtitle then falls
  // back to the general description.
  const name = status?.me && ownNameOf(status.me);
  return (
    <PageHeader
      title={t("title")}
      subtitle={name ? t("descriptionAs", { name: isolated(name) }) : t("description")}
      help={t("help")}
    />
  );
}
