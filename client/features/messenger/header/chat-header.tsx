/*
 * Draws the bar above an open chat: a way back, the avatar, the title with a status line, then the
 * actions. The chat comes in as a prop, while its status details and its off-limits state are
 * looked up by hooks. Expanding and closing belong to the parent, which is told through the two
 * callbacks. The component is memoized, so a parent that renders again with the same props doesn't
 * draw it anew.
 */
import { RefreshCw } from "lucide-react";
import { memo } from "react";
import { useChatOffLimitsState } from "~/client/features/off-limits/chat-off-limits";
import { OffLimitsTag } from "~/client/features/off-limits/off-limits-tag";
import { useTranslation } from "~/client/i18n/use-translation";
import type { MessengerDialog } from "~/client/shared/chats/chats-api";
import { ExpandPaneButton } from "~/client/ui/expand-pane";
import { ForeignText } from "~/client/ui/foreign-text";
import { IconButton } from "~/client/ui/icon-button";
import { BackToListButton } from "~/client/ui/two-pane";
import { ChatAvatar } from "../list/chat-avatar";
import { PinnedMark } from "../list/pinned-mark";
import { chatStatusLine } from "../message/chat-status-line";
import { useDialogInfo } from "../messenger-api";
import { useRefreshChat } from "../records/chat-messages";
import { AskAboutChat } from "./ask-about-chat";
import { ChatMenu } from "./chat-menu";

interface ChatHeaderProps {
  chat: MessengerDialog;
  expanded: boolean;
  /**
   * The comparison by memo is shallow, so this and onClose must keep their identity between the
   * parent's renders; a fresh arrow function each time would draw the header again.
   */
  onToggleExpanded: () => void;
  /**
   * Serves two events: a press on the back button, and the chat being put off from the menu.
   */
  onClose: () => void;
}

/** Whose chat it is, who is there, and what can be done with it. What is said below leaves it alone. */
export const ChatHeader = memo(function ChatHeader({
  chat,
  expanded,
  onToggleExpanded,
  onClose,
}: ChatHeaderProps) {
  const { t } = useTranslation("messenger");
  // Undefined until the answer is there; chatStatusLine gets it as it is, together with the chat's
  // kind.
  const { data: info } = useDialogInfo(chat.id);
  // One flag for two places: it shows the tag beside the title and disables the question to the
  // assistant.
  const { offLimits } = useChatOffLimitsState(chat);
  // Isn't tied to a chat here: the id goes along with the click, and the button is busy while the
  // request is pending.
  const refreshing = useRefreshChat();
  return (
    <header className="flex h-15 shrink-0 items-center gap-2 border-border-subtle border-b ps-3 pe-2 md:ps-6 md:pe-4 @md:gap-3">
      <BackToListButton label={t("chat.back")} onClick={onClose} />
      <ChatAvatar chat={chat} className="size-9" />
      <div className="min-w-0 flex-1">
        <h2 className="flex items-center gap-1.5 font-medium text-base leading-snug">
          <ForeignText>{chat.title}</ForeignText>
          {chat.pinned && <PinnedMark />}
          {offLimits && <OffLimitsTag className="@max-md:hidden" />}
        </h2>
        <p className="truncate text-faint text-subtitle leading-snug">{chatStatusLine(t, chat.kind, info)}</p>
      </div>
      <div className="flex shrink-0 items-center gap-0.5">
        <IconButton
          icon={RefreshCw}
          label={t("chat.refresh")}
          variant="ghost"
          size="icon-md"
          className="text-muted"
          busy={refreshing.isPending}
          onClick={() => refreshing.mutate(chat.id)}
        />
        <ExpandPaneButton expanded={expanded} onToggle={onToggleExpanded} />
        <ChatMenu
          chat={chat}
          label={t("chat.menu")}
          size="icon-md"
          className="text-muted"
          onSnoozed={onClose}
        />
        <AskAboutChat chat={chat} disabled={offLimits} />
      </div>
    </header>
  );
});
