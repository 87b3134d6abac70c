/*
 * Turns one chat into a list row: the title with its marks, the last message, its time, the unread
 * count and a menu. A click writes the chat's id to the address, and useIsChatOpen tells whether
 * the row is the current one, so the row keeps no selection of its own. Two helpers draw what
 * varies with the data: an icon for the kind and a line for the last message.
 */
import { Bot, type LucideIcon, Megaphone, UsersRound } from "lucide-react";
import { SnoozeTag } from "~/client/features/follow-ups/snooze-tag";
import { useChatOffLimitsState } from "~/client/features/off-limits/chat-off-limits";
import { OffLimitsTag } from "~/client/features/off-limits/off-limits-tag";
import { formatListMoment } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import type { MessengerDialog } from "~/client/shared/chats/chats-api";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { ForeignText } from "~/client/ui/foreign-text";
import { ListRow } from "~/client/ui/list-row";
import { SourceMark } from "~/client/ui/source-mark";
import { CountBadge } from "~/client/ui/status-badge";
import { ChatMenu } from "../header/chat-menu";
import { ChatAvatar } from "./chat-avatar";
import { useIsChatOpen } from "./messenger-address";
import { PinnedMark } from "./pinned-mark";
import { sourceMarkClasses } from "./source-looks";
import { useArrangeChat } from "./use-arrange-chat";

export function ChatRow({ chat }: { chat: MessengerDialog }) {
  const { t } = useTranslation("messenger");
  const show = useChangeAddress();
  const { offLimits } = useChatOffLimitsState(chat);
  const { canArrange } = useArrangeChat(chat);
  // ChatMenu may draw nothing by itself, but its element would still count as a value for ListRow,
  // so the row decides beforehand whether to pass one.
  const hasMenu = useCircleCapability("owner") || canArrange;
  // The unread count is compared with 0 further down because React would print a bare 0. A chat
  // without a last message gets no time.
  const { id, title, kind, source, unread_count: unread, last_message: last } = chat;
  // Asked by the row itself, since the memoized list isn't told which chat is open.
  const isOpen = useIsChatOpen(id);
  return (
    <ListRow
      title={title}
      beforeTitle={kind !== "user" && <KindIcon kind={kind} />}
      afterTitle={
        <>
          {chat.pinned && <PinnedMark />}
          {offLimits && <OffLimitsTag />}
          <SnoozeTag mark={chat.snooze} />
        </>
      }
      text={<LastMessage message={last} />}
      leading={<ChatAvatar chat={chat} />}
      stripe={<SourceMark label={t(`sources.${source}`)} className={sourceMarkClasses[source]} />}
      meta={last && formatListMoment(last.date)}
      trailing={unread > 0 && <CountBadge count={unread} tone="primary" />}
      actions={hasMenu && <ChatMenu chat={chat} label={t("list.menu")} size="icon-sm" />}
      unread={unread > 0}
      current={isOpen}
      onClick={() => show({ chat: id })}
    />
  );
}

/**
 * A new kind in MessengerDialog fails the type check here until it has an icon. Chats with a user
 * have none, and ChatRow leaves the icon out for them.
 */
const kindIcons: Record<Exclude<MessengerDialog["kind"], "user">, LucideIcon> = {
  bot: Bot,
  group: UsersRound,
  channel: Megaphone,
};

/**
 * Can't be given "user": the comparison in ChatRow narrows the type before the kind gets here.
 */
function KindIcon({ kind }: { kind: keyof typeof kindIcons }) {
  const { t } = useTranslation("messenger");
  const Icon = kindIcons[kind];
  return <Icon role="img" aria-label={t(`kinds.${kind}`)} className="size-3.5 shrink-0" />;
}

function LastMessage({ message }: { message: MessengerDialog["last_message"] }) {
  const { t } = useTranslation("messenger");
  if (!message) return null;
  // Text wins over media: a file with the caption Hello shows Hello, and one without shows the
  // translated name of its media kind. With neither, no words appear.
  const words = message.text || (message.media && t(`media.${message.media.kind}`));
  // The prefix of the user's own messages ends in a space, which whitespace-pre keeps; otherwise
  // it would collapse at the end of its box and the words would touch the colon.
  return (
    <span className="flex min-w-0">
      {message.out && <span className="shrink-0 whitespace-pre">{`${t("list.you")}: `}</span>}
      <ForeignText>{words}</ForeignText>
    </span>
  );
}
