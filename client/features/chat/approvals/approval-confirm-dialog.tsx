/*
 * Asks once more before calls that change something outside are allowed. The dialog keeps no
 * state: it is open while the caller passes calls, and its buttons only report back through the
 * two callbacks. Out of the calls it picks those that change data, and out of these the ones that
 * can't be restored; the two lists decide which text is shown and which tools it names.
 */
import { formatList } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import type { PendingApproval } from "../chat-records";
import { changesData, isRestorable, toolActionLabel } from "./rules";

interface ApprovalConfirmDialogProps {
  /** Open as long as there are any. */
  calls: readonly PendingApproval[];
  onConfirm: () => void;
  onCancel: () => void;
}

/** Tells what will change outside ORVIK, and what of it can't be undone. */
export function ApprovalConfirmDialog({ calls, onConfirm, onCancel }: ApprovalConfirmDialogProps) {
  const { t } = useTranslation("chat");
  const changing = calls.filter(changesData);
  const final = changing.filter((call) => !isRestorable(call));
  // When both kinds are present, only the calls that can't be undone are named: of a changing
  // gmail_send and gmail_trash just the first.
  const names = (final.length > 0 ? final : changing).map((call) => toolActionLabel(call.toolName, t).name);
  // No calls count as single too, so the closed dialog falls back to the singular texts with an
  // empty tool name.
  const isSingle = calls.length <= 1;
  const isRestorableOnly = final.length === 0;
  const body = isSingle
    ? t(isRestorableOnly ? "approval.confirmBodyRestorable" : "approval.confirmBody", {
        tool: names[0] ?? "",
      })
    : t(isRestorableOnly ? "approval.confirmAllBodyRestorable" : "approval.confirmAllBody", {
        tools: formatList(names),
      });
  return (
    <ConfirmDialog
      open={calls.length > 0}
      variant="default"
      title={t(isSingle ? "approval.confirmTitle" : "approval.confirmAllTitle")}
      cancelLabel={t("approval.confirmCancel")}
      confirmLabel={t(isSingle ? "approval.confirmAction" : "approval.confirmAllAction")}
      busy={false}
      onConfirm={onConfirm}
      onClose={onCancel}
    >
      <span className="wrap-anywhere">{body}</span>
    </ConfirmDialog>
  );
}
