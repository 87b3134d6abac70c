import { useEffect, useEffectEvent, useSyncExternalStore } from "react";
import { useUserPreferences } from "~/client/api/preferences";
import type { MessengerDialog } from "~/client/shared/chats/chats-api";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { useMarkTelegramDialogRead } from "../messenger-api";
import { saveReadMark } from "../records/dialog-marks";

/**
 * Marks a chat as read once its newest message has been seen: on screen at the chat's end, in a window that is shown.
 * Whoever comes back to the window catches up. The messenger hears of it if the user wants that.
 */
export function useMarkRead(
  { id, last_message, unread_count }: MessengerDialog,
  newestOnScreen: number | undefined,
) {
  const isShown = useIsWindowShown();
  const { data: preferences, isLoading } = useUserPreferences();
  const mayTell = useCircleCapability("messengers.change");
  const { mutate: tell } = useMarkTelegramDialogRead();
  const lastId = last_message?.id;
  const isSeen =
    isShown && !isLoading && unread_count > 0 && lastId !== undefined && (newestOnScreen ?? 0) >= lastId;
  const mark = useEffectEvent((messageId: number) => {
    saveReadMark(id, messageId);
    if (mayTell && preferences?.messenger_mark_read === "on") tell({ chatId: id });
  });
  useEffect(() => {
    if (isSeen) mark(lastId);
  }, [isSeen, lastId]);
}

const watchWindow = (onChange: () => void) => {
  document.addEventListener("visibilitychange", onChange);
  return () => document.removeEventListener("visibilitychange", onChange);
};
const useIsWindowShown = () => useSyncExternalStore(watchWindow, () => !document.hidden);
