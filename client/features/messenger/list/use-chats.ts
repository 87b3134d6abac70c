import { useMemo } from "react";
import { useMessengerPinScope } from "~/client/api/preference-settings";
import { useTranslation } from "~/client/i18n/use-translation";
import { type MessengerDialog, useMessengerDialogs } from "~/client/shared/chats/chats-api";
import { useMessengerAddress } from "../messenger-address";
import { useMessengerStatus } from "../messenger-api";
import { useDialogOverrides, useReadMarks } from "../records/dialog-marks";
import { arrangeChats } from "./arranged-chats";

interface ChatsWanted {
  /** Those alone that will come back. */
  snoozed?: boolean;
  enabled?: boolean;
}

/** The chats of all messengers as the user has arranged them. */
export function useChats({ snoozed = false, enabled = true }: ChatsWanted = {}): MessengerDialog[] {
  const { t } = useTranslation("messenger");
  const { data: status } = useMessengerStatus();
  const { data: chats } = useMessengerDialogs(enabled && status?.connected ? { snoozed } : null);
  const isHereAlone = useMessengerPinScope().scope === "local";
  const overrides = useDialogOverrides();
  const readMarks = useReadMarks();
  const savedId = status?.me?.id;
  return useMemo(
    () =>
      arrangeChats(chats ?? [], {
        overrides: isHereAlone ? overrides : {},
        readMarks,
        saved: { id: savedId, title: t("list.saved") },
      }),
    [chats, isHereAlone, overrides, readMarks, savedId, t],
  );
}

/** The chat that the address names. One that is put off may be missing from the usual list. */
export function useOpenChat(): MessengerDialog | undefined {
  const { chat: openId } = useMessengerAddress();
  const isOpen = ({ id }: MessengerDialog) => id === openId;
  const listed = useChats().find(isOpen);
  const putOff = useChats({ snoozed: true, enabled: openId !== undefined && !listed });
  return listed ?? putOff.find(isOpen);
}
