/*
 * Connects the shared rename and confirm dialogs to the requests for saved asks. Both are open for
 * as long as they're mounted, so the parent has to remove them in onClose.
 */
import { showFailure } from "~/client/api/notices";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { refusalByNotice, useSubmission } from "~/client/shared/use-submission";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import { RenameDialog } from "~/client/ui/rename-dialog";
import { type SavedAsk, useDeleteAsk, useRenameAsk } from "../asks-api";

const ASK_LABEL_MAX_LENGTH = 60;

export interface AskDialogProps {
  ask: SavedAsk;
  onClose: () => void;
}

export function AskRenameDialog({ ask, onClose }: AskDialogProps) {
  const { t } = useTranslation("chat");
  const { mutateAsync, isPending } = useRenameAsk();
  // Uses mutateAsync because the submission needs a promise to follow; onClose and the way a
  // refusal is reported are handed over with it instead of being set on the mutation.
  const { submit } = useSubmission(mutateAsync, onClose, refusalByNotice);
  return (
    <RenameDialog
      name={ask.label}
      maxLength={ASK_LABEL_MAX_LENGTH}
      title={t("asks.rename.title")}
      fieldLabel={t("asks.rename.name")}
      cancelLabel={t("asks.rename.cancel")}
      saveLabel={t("asks.rename.save")}
      onClose={onClose}
      onSave={(label) => void submit({ id: ask.id, label })}
      busy={isPending}
    />
  );
}

/**
 * Works without waiting: the deletion is started, the dialog closes in the same step, and only a
 * failure is heard of again, as a notice. Hence busy is fixed at false.
 */
export function AskRemoveDialog({ ask, onClose }: AskDialogProps) {
  const { t } = useTranslation("chat");
  const { mutate } = useDeleteAsk({ mutation: { onError: (error) => showFailure(error) } });
  return (
    <ConfirmDialog
      open
      onClose={onClose}
      title={t("asks.remove.title", { label: isolated(ask.label) })}
      cancelLabel={t("asks.remove.cancel")}
      confirmLabel={t("asks.remove.confirm")}
      onConfirm={() => {
        mutate(ask.id);
        onClose();
      }}
      busy={false}
    >
      {t("asks.remove.description")}
    </ConfirmDialog>
  );
}
