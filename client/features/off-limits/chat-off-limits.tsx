/*
 * Works out from the owner's list whether a chat is off-limits, and offers the menu item and the
 * notice that change this. useChatOffLimitsState joins the list with the hiding preference;
 * useChatOffLimitsMenu adds the actions, and both components draw from it. Marking only opens the
 * confirm dialog through OffLimitsDialogStore, while allowing removes the entry at once, without a
 * question.
 */
import { EyeOff } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import type { MessengerDialog } from "~/client/shared/chats/chats-api";
import { Button } from "~/client/ui/button";
import { DropdownMenuItem, DropdownMenuSeparator } from "~/client/ui/dropdown-menu";
import { OffLimitsDialogStore } from "./add/off-limits-dialog-store";
import { findOffLimitsChat, isChatOffLimits } from "./entries/find";
import { chatTarget } from "./entries/targets";
import { useOffLimitsHidden, useOwnOffLimits } from "./entries/use-off-limits";
import { useOffLimitsChanges } from "./entries/use-off-limits-changes";
import { isOffLimitsRefusal } from "./off-limits-refusal";

type ChatOfOwner = Pick<MessengerDialog, "id" | "title" | "source" | "off_limits">;

/** How an owner keeps a chat from ORVIK. Members of a circle never get one that is off-limits. */
export function useChatOffLimitsState(chat: ChatOfOwner) {
  const { own, entries } = useOwnOffLimits();
  const { hidden, known } = useOffLimitsHidden();
  // Without ownership nothing counts, not even the chat's own off_limits flag. For an owner that
  // flag decides until the list has been read.
  const offLimits = own && isChatOffLimits(entries, chat);
  // The preference reads as hidden while it is unknown, so without "known" a chat would vanish
  // during loading and then come back.
  return { available: own, offLimits, hidden: offLimits && known && hidden };
}

/** Whether the open chat must not be shown: the service refused it, or its owner doesn't want to see it here. */
export function useChatHiddenByOffLimits(chatId: string | undefined, historyError: unknown): boolean {
  const { entries } = useOwnOffLimits();
  const { hidden, known } = useOffLimitsHidden();
  // Stands after the hooks, since React needs the same hooks in the same order on every render.
  if (chatId === undefined) return false;
  const isListed = findOffLimitsChat(entries, chatId) !== undefined;
  // A refusal hides the chat for whoever gets it, whereas a listed chat also needs a preference
  // that has been read.
  return isOffLimitsRefusal(historyError) || (isListed && known && hidden);
}

/** What the menus of a chat offer. */
function useChatOffLimitsMenu(chat: ChatOfOwner) {
  const { available, offLimits } = useChatOffLimitsState(chat);
  // Removal needs the entry's id, which the chat's record doesn't have. With the list unread and
  // off_limits true, offLimits is true but entry is undefined, so "allow" shows disabled.
  const entry = findOffLimitsChat(useOwnOffLimits().entries, chat.id);
  const { remove, isRemoving } = useOffLimitsChanges();
  return {
    available,
    offLimits,
    canAllow: entry !== undefined && !isRemoving,
    mark: () => OffLimitsDialogStore.getState().open({ type: "confirm", target: chatTarget(chat) }),
    allow: () => entry && remove(entry.id),
  };
}

interface ChatOffLimitsMenuItemsProps {
  chat: ChatOfOwner;
  /** Other entries stand before. */
  separated: boolean;
}

export function ChatOffLimitsMenuItems({ chat, separated }: ChatOffLimitsMenuItemsProps) {
  const { t } = useTranslation("offLimits");
  const { available, offLimits, canAllow, mark, allow } = useChatOffLimitsMenu(chat);
  if (!available) return null;
  return (
    <>
      {separated && <DropdownMenuSeparator />}
      <DropdownMenuItem disabled={offLimits && !canAllow} onSelect={offLimits ? allow : mark}>
        {t(offLimits ? "allow" : "chat.mark")}
      </DropdownMenuItem>
    </>
  );
}

/** Above the history of a chat that ORVIK doesn't read. */
export function ChatOffLimitsNotice({ chat }: { chat: ChatOfOwner }) {
  const { t } = useTranslation("offLimits");
  const { offLimits, canAllow, allow } = useChatOffLimitsMenu(chat);
  if (!offLimits) return null;
  return (
    <p
      role="note"
      className="flex min-h-9 items-center gap-x-2.5 rounded-lg bg-surface-hover ps-3 pe-1 text-muted text-subtitle max-sm:flex-wrap max-sm:pb-1"
    >
      <EyeOff aria-hidden className="size-4 shrink-0" strokeWidth={1.75} />
      <span className="min-w-0 flex-1 py-1.5 max-sm:basis-4/5">
        <b className="font-semibold text-foreground">{t("notice.title")}</b> {t("notice.body")}
      </span>
      <Button
        variant="ghost"
        size="sm"
        className="h-7 px-2.5 max-sm:ms-4"
        disabled={!canAllow}
        onClick={allow}
      >
        {t("allow")}
      </Button>
    </p>
  );
}
