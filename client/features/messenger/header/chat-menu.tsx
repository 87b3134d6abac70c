/*
 * Builds the dropdown behind the ellipsis button, for the chat header and for the rows of the
 * list. Three permissions are read first, and without any of them nothing is drawn, not even the
 * button. Pinning and archiving are drawn here; the off-limits and snooze items come from their
 * own features, which are told whether to set themselves apart from what stands above.
 */
import { Ellipsis } from "lucide-react";
import type { ComponentProps } from "react";
import { ChatSnoozeMenuItems, useChatFollowUpsAllowed } from "~/client/features/follow-ups/chat-follow-ups";
import { ChatOffLimitsMenuItems } from "~/client/features/off-limits/chat-off-limits";
import { useTranslation } from "~/client/i18n/use-translation";
import type { MessengerDialog } from "~/client/shared/chats/chats-api";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuTrigger,
} from "~/client/ui/dropdown-menu";
import { IconButton } from "~/client/ui/icon-button";
import { useArrangeChat } from "../list/use-arrange-chat";

/**
 * The picked props aren't read here: they are gathered in trigger and spread on the button, so the
 * caller decides its label and size.
 */
interface ChatMenuProps extends Pick<ComponentProps<typeof IconButton>, "label" | "size" | "className"> {
  chat: MessengerDialog;
  /** Once the chat has been put off. */
  onSnoozed?: (() => void) | undefined;
}

/** What can be done to a chat as a whole. */
export function ChatMenu({ chat, onSnoozed, ...trigger }: ChatMenuProps) {
  const { t } = useTranslation("messenger");
  const { canArrange, togglePin, toggleArchive } = useArrangeChat(chat);
  const isOwner = useCircleCapability("owner");
  const mayPutOff = useChatFollowUpsAllowed();
  // Stands after the hooks, since React needs them called in the same order on each render. An
  // owner who can't arrange chats passes: the pin and archive items are left out, the off-limits
  // items get separated as false and the snooze items as true.
  if (!canArrange && !isOwner && !mayPutOff) return null;
  return (
    <DropdownMenu>
      <DropdownMenuTrigger asChild>
        <IconButton icon={Ellipsis} variant="ghost" {...trigger} />
      </DropdownMenuTrigger>
      <DropdownMenuContent align="end">
        {canArrange && (
          <>
            <DropdownMenuItem onSelect={togglePin}>
              {t(chat.pinned ? "list.unpin" : "list.pin")}
            </DropdownMenuItem>
            <DropdownMenuItem onSelect={toggleArchive}>
              {t(chat.archived ? "list.unarchive" : "list.archive")}
            </DropdownMenuItem>
          </>
        )}
        <ChatOffLimitsMenuItems chat={chat} separated={canArrange} />
        <ChatSnoozeMenuItems chat={chat} separated={canArrange || isOwner} onSnoozed={onSnoozed} />
      </DropdownMenuContent>
    </DropdownMenu>
  );
}
