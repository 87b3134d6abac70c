import { useMemo, useState } from "react";
import { useMessengerPinScope } from "~/client/api/preference-settings";
import { useTranslation } from "~/client/i18n/use-translation";
import { type MessengerDialog, useMessengerDialogs } from "~/client/shared/chats/chats-api";
import { useMessengerStatus } from "../messenger-api";
import { useDialogOverrides, useReadMarks } from "../records/dialog-marks";
import { arrangeChats } from "./arranged-chats";
import { useMessengerAddress } from "./messenger-address";

interface ChatsWanted {
  /** Those alone that are put off. */
  snoozed?: boolean | undefined;
  enabled?: boolean;
}

/** Always the same, for whoever watches for changes. */
const nothing: never[] = [];

/** The chats of all messengers as the user has arranged them. */
export const useChats = (wanted?: ChatsWanted): MessengerDialog[] => useArrangedChats(wanted) ?? nothing;

/** Undefined until they have been read. */
function useArrangedChats({
  snoozed = false,
  enabled = true,
}: ChatsWanted = {}): MessengerDialog[] | undefined {
  const { t } = useTranslation("messenger");
  const { data: status } = useMessengerStatus();
  const { data: chats } = useMessengerDialogs(enabled && status?.connected ? { snoozed } : null);
  const isHereAlone = useMessengerPinScope().scope === "local";
  const overrides = useDialogOverrides();
  const readMarks = useReadMarks();
  const savedId = status?.me?.id;
  return useMemo(
    () =>
      chats &&
      arrangeChats(chats, {
        overrides: isHereAlone ? overrides : {},
        readMarks,
        saved: { id: savedId, title: t("list.saved") },
      }),
    [chats, isHereAlone, overrides, readMarks, savedId, t],
  );
}

/**
 * The chat that the address names, null if it names none that there is, undefined until that is known. One that is put
 * off while it is open stays open.
 */
export function useOpenChat(): MessengerDialog | null | undefined {
  const { chat: openId } = useMessengerAddress();
  const isOpen = ({ id }: MessengerDialog) => id === openId;
  const usual = useArrangedChats();
  const listed = usual?.find(isOpen);
  const putOff = useArrangedChats({ snoozed: true, enabled: openId !== undefined && !listed });
  const found = listed ?? putOff?.find(isOpen);
  const [last, setLast] = useState(found);
  if (found && found !== last) setLast(found);
  const isLookedFor = openId !== undefined && (!usual || !putOff);
  if (found || !isLookedFor) return found ?? null;
  return last?.id === openId ? last : undefined;
}
