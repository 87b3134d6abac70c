import { useEffect } from "react";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import { AddOffLimitsDialog } from "./add/add-off-limits-dialog";
import { offLimitsDisplayName } from "./entries/looks";
import { OffLimitsDialogStore } from "./off-limits-dialog-store";
import { useOffLimitsHidden } from "./use-off-limits";
import { useOffLimitsChanges } from "./use-off-limits-changes";

/** What the menus of mails and chats ask before something becomes off-limits. Mounted once on each of their screens. */
export function OffLimitsDialogs() {
  const { request, close } = OffLimitsDialogStore();
  useEffect(() => close, [close]);
  const isOwner = useCircleCapability("owner");
  if (!isOwner) return null;
  return (
    <>
      <OffLimitsConfirmDialog />
      <AddOffLimitsDialog
        open={request?.type === "add"}
        tab={request?.type === "add" ? request.tab : "chat"}
        onClose={close}
      />
    </>
  );
}

function OffLimitsConfirmDialog() {
  const { t } = useTranslation("offLimits");
  const { request, lastTarget: target, close } = OffLimitsDialogStore();
  const { add, isAdding } = useOffLimitsChanges();
  const { hidden } = useOffLimitsHidden();
  if (!target) return null;
  const what = target.kind === "chat" ? "chat" : "mail";
  return (
    <ConfirmDialog
      open={request?.type === "confirm"}
      onClose={close}
      title={t("confirm.title", { name: isolated(offLimitsDisplayName(target)) })}
      cancelLabel={t("cancel")}
      confirmLabel={t("make")}
      variant="default"
      onConfirm={() => add([target], close)}
      busy={isAdding}
    >
      <p>{t("forgets")}</p>
      <p className="mt-2">{t(`confirm.${hidden ? "hides" : "stillSee"}.${what}`)}</p>
    </ConfirmDialog>
  );
}
