import { BellRing } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { DropdownMenuItem, DropdownMenuSeparator } from "~/client/ui/dropdown-menu";
import { IconButton } from "~/client/ui/icon-button";
import { FollowUpBanner } from "./follow-up-banner";
import { findSnooze } from "./follow-up-lines";
import { FollowUpPickerStore } from "./follow-up-picker-store";
import { useTelegramDialogFollowUps } from "./follow-ups-api";
import { useFollowUpActions } from "./use-follow-up-actions";
import { useFollowUpLines } from "./use-follow-up-lines";

/** A chat of either messenger. */
interface ChatOfTimers {
  id: string;
  title: string;
}

/** Whether whoever looks may put chats off and ask to be reminded. */
export const useChatFollowUpsAllowed = (): boolean => useCircleCapability("messengers.followUps");

/** Above the history of the open chat: that it was put off, came back, or waits for a reply. */
export function ChatFollowUpBanner({ chat }: { chat: ChatOfTimers }) {
  return useChatFollowUpsAllowed() && <Banner key={chat.id} chat={chat} />;
}

function Banner({ chat }: { chat: ChatOfTimers }) {
  const lines = useFollowUpLines("chat", useTelegramDialogFollowUps(chat.id));
  const { cancel } = useFollowUpActions();
  return <FollowUpBanner lines={lines} onCancel={({ id }) => cancel({ area: "chat", timerId: id })} />;
}

interface ChatSnoozeMenuItemsProps {
  chat: ChatOfTimers;
  /** Other entries stand before. */
  separated: boolean;
  onSnoozed?: (() => void) | undefined;
}

/** The entry of a chat's menu that puts it off, or brings it back. */
export function ChatSnoozeMenuItems(props: ChatSnoozeMenuItemsProps) {
  return useChatFollowUpsAllowed() && <SnoozeMenuItems {...props} />;
}

function SnoozeMenuItems({ chat: { id, title }, separated, onSnoozed }: ChatSnoozeMenuItemsProps) {
  const { t } = useTranslation("followUps");
  const snooze = findSnooze(useTelegramDialogFollowUps(id).data ?? []);
  const { cancel } = useFollowUpActions();
  const ask = () =>
    FollowUpPickerStore.getState().open({
      kind: "snooze",
      target: { area: "chat", chatId: id, label: title },
      onSet: onSnoozed,
    });
  return (
    <>
      {separated && <DropdownMenuSeparator />}
      <DropdownMenuItem onSelect={snooze ? () => cancel({ area: "chat", timerId: snooze.id }) : ask}>
        {t(snooze ? "menu.unsnooze" : "menu.snoozeChat")}
      </DropdownMenuItem>
    </>
  );
}

interface MessageRemindButtonProps {
  chat: ChatOfTimers;
  messageId: string | number;
  /** Shows it where the message around it has the pointer or the focus. */
  className?: string;
}

/** Beside a message of the user's own, for whoever wants to hear when nobody replies to it. */
export function MessageRemindButton({ chat, messageId, className }: MessageRemindButtonProps) {
  const { t } = useTranslation("followUps");
  if (!useChatFollowUpsAllowed()) return null;
  const target = { area: "chatMessage", chatId: chat.id, messageId, label: chat.title } as const;
  return (
    <IconButton
      icon={BellRing}
      variant="ghost"
      size="icon-sm"
      className={className}
      label={t("menu.remindMessage")}
      onClick={() => FollowUpPickerStore.getState().open({ kind: "remind", target })}
    />
  );
}
