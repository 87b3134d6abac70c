/*
 * Gives a chat two switches, for pinning and for archiving, and tells whether they may be offered.
 * Each switch takes the opposite of the flag in the dialog that was passed in. The pin scope then
 * decides where the change goes: into a local override, or to Telegram through a mutation.
 */
import { showFailure } from "~/client/api/notices";
import { useMessengerPinScope } from "~/client/api/preference-settings";
import type { MessengerDialog } from "~/client/shared/chats/chats-api";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { useArchiveTelegramDialog, usePinTelegramDialog } from "../messenger-api";
import { saveDialogOverride } from "../records/dialog-marks";

/** Pins a chat and puts it away: here alone, or in Telegram too, as the user has chosen. */
export function useArrangeChat({ id, source, pinned, archived }: MessengerDialog) {
  const isHereAlone = useMessengerPinScope().scope === "local";
  const mayChange = useCircleCapability("messengers.change");
  // Both mutations share this handler, since mutate() hands the caller no promise through which a
  // failure could be noticed.
  const mutation = { onError: (error: Error) => void showFailure(error) };
  const pinning = usePinTelegramDialog({ mutation });
  const archiving = useArchiveTelegramDialog({ mutation });
  return {
    /** WhatsApp's chats can't be arranged in Telegram. */
    canArrange: mayChange && (isHereAlone || source !== "whatsapp"),
    // The switches don't look at canArrange themselves, so the caller has to heed it first. A chat
    // with pinned true sends { pinned: false }.
    togglePin() {
      const change = { pinned: !pinned };
      if (isHereAlone) saveDialogOverride(id, change);
      else pinning.mutate({ chatId: id, ...change });
    },
    toggleArchive() {
      const change = { archived: !archived };
      if (isHereAlone) saveDialogOverride(id, change);
      else archiving.mutate({ chatId: id, ...change });
    },
  };
}
