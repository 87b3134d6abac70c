/*
 * Asks before a member is removed from the circle, then sends the removal and tells how it went.
 * The parent owns `isOpen`; this component closes itself only through `onClose`, on cancelling or
 * after success.
 */
import { showFailure, showNotice } from "~/client/api/notices";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import { type CircleMember, useRemoveMember } from "../circle-api";

interface RemoveMemberConfirmProps {
  member: CircleMember;
  isOpen: boolean;
  onClose: () => void;
}

export function RemoveMemberConfirm({ member, isOpen, onClose }: RemoveMemberConfirmProps) {
  const { t } = useTranslation("circle");
  const { mutate, isPending } = useRemoveMember({
    mutation: {
      // Closes first, so the notice doesn't appear behind an open dialog. Returning the notice's
      // result lets the mutation wait for it if it is a promise.
      onSuccess() {
        onClose();
        return showNotice("success", "circle:members.removed");
      },
      // Leaves the dialog open, so the user can confirm again.
      onError: (error) => showFailure(error),
    },
  });
  return (
    <ConfirmDialog
      open={isOpen}
      onClose={onClose}
      title={t("members.confirmTitle", { name: isolated(member.name) })}
      cancelLabel={t("members.keep")}
      confirmLabel={t("members.confirm")}
      onConfirm={() => mutate(member.id)}
      busy={isPending}
    >
      {t("members.confirmBody")}
    </ConfirmDialog>
  );
}
