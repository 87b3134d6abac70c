/*
 * Shows the dialog that the shared store asks for: a confirmation for one target, or the dialog
 * for adding, opened at a tab. It also watches the owner's list and renews the other views when
 * that changes.
 */
import { useEffect, useRef } from "react";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import { OffLimitsDialogStore } from "./add/off-limits-dialog-store";
import { offLimitsDisplayName } from "./entries/looks";
import { useOffLimitsHidden, useOwnOffLimits } from "./entries/use-off-limits";
import { renewOffLimitsViews, useOffLimitsChanges } from "./entries/use-off-limits-changes";

const AddOffLimitsDialog = lazyLayer(
  ["offLimits"],
  async () => (await import("./add/add-off-limits-dialog")).AddOffLimitsDialog,
);

/** What the menus of mails and chats ask before something becomes off-limits. Mounted once on each of their screens. */
export function OffLimitsDialogs() {
  // The hooks sit in a component of their own, so they run for an owner alone, and losing that
  // role unmounts them.
  return useCircleCapability("owner") && <OwnersDialogs />;
}

function OwnersDialogs() {
  const { request, close } = OffLimitsDialogStore();
  const tab = request?.type === "add" ? request.tab : undefined;
  // Returns close as the cleanup, so a request still open when the screen goes doesn't reappear on
  // the next one.
  useEffect(() => close, [close]);
  useRenewalAfterOthers();
  return (
    <>
      <OffLimitsConfirmDialog />
      <AddOffLimitsDialog open={tab !== undefined} tab={tab ?? "chat"} onClose={close} />
    </>
  );
}

/** What changes the list in another tab reaches down to the oldest mail of this one. */
function useRenewalAfterOthers(): void {
  const { entries } = useOwnOffLimits();
  const known = useRef(entries);
  useEffect(() => {
    // The first list to arrive only fills the ref, as nothing was drawn from an earlier one. After
    // that a new array counts as a change, including one patched in by this tab.
    if (known.current && known.current !== entries) void renewOffLimitsViews();
    known.current = entries;
  }, [entries]);
}

function OffLimitsConfirmDialog() {
  const { t } = useTranslation("offLimits");
  const { request, lastTarget: target, close } = OffLimitsDialogStore();
  const { add, isAdding } = useOffLimitsChanges();
  const { hidden } = useOffLimitsHidden();
  if (!target) return null;
  // Labels, senders and domains all share the wording for mails.
  const what = target.kind === "chat" ? "chat" : "mail";
  // The text follows lastTarget and the visibility follows request. Closing waits for add to
  // succeed; after a failure the dialog stays open, and the rejection is swallowed because the
  // mutation has already reported it.
  return (
    <ConfirmDialog
      open={request?.type === "confirm"}
      onClose={close}
      title={t("confirm.title", { name: isolated(offLimitsDisplayName(target)) })}
      cancelLabel={t("cancel")}
      confirmLabel={t("make")}
      variant="default"
      onConfirm={() => void add([target]).then(close, () => undefined)}
      busy={isAdding}
    >
      <p>{t("forgets")}</p>
      <p className="mt-2">{t(`confirm.${hidden ? "hides" : "stillSee"}.${what}`)}</p>
    </ConfirmDialog>
  );
}
