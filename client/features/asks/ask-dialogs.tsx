/*
 * Two dialogs for a saved ask, one to rename it and one to remove it. Both are rendered open, so
 * the parent shows them by mounting and must unmount them when onClose is called. They treat the
 * server differently: renaming waits for success before closing, removing closes at once.
 */
import { type FormEvent, useState } from "react";
import { showFailure } from "~/client/api/notices";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import { Dialog, DialogContent, DialogFooter, DialogHeader, DialogTitle } from "~/client/ui/dialog";
import { TextInput } from "~/client/ui/input";
import { isolated } from "./ask-texts";
import { type SavedAsk, useDeleteAsk, useRenameAsk } from "./asks-api";

/**
 * Enforced by the input's maxLength, which counts before trimming, so surrounding spaces use up
 * part of the 60.
 */
const ASK_LABEL_MAX_LENGTH = 60;

export interface AskDialogProps {
  ask: SavedAsk;
  onClose: () => void;
}

export function AskRenameDialog({ ask, onClose }: AskDialogProps) {
  const { t } = useTranslation("chat");
  // Read from the ask on mounting only; a later change of the ask's label doesn't overwrite what
  // is being typed.
  const [label, setLabel] = useState(ask.label);
  // On failure the dialog stays open with the typed label, so the user can try again.
  const { mutate, isPending } = useRenameAsk({
    mutation: { onSuccess: onClose, onError: (error) => showFailure(error) },
  });
  function save(event: FormEvent) {
    // Without this the browser would submit the form itself and reload the page.
    event.preventDefault();
    // A label of nothing but spaces is ignored, and so is a second submission while the first is
    // running. The trimmed form is sent: "  Tax " becomes "Tax".
    if (label.trim() && !isPending) mutate({ id: ask.id, label: label.trim() });
  }
  return (
    <Dialog open onOpenChange={(stays) => !stays && onClose()}>
      <DialogContent aria-describedby={undefined}>
        <DialogHeader>
          <DialogTitle>{t("asks.rename.title")}</DialogTitle>
        </DialogHeader>
        <form onSubmit={save} className="flex flex-col gap-4">
          <label htmlFor="ask-rename-name" className="font-medium text-sm">
            {t("asks.rename.name")}
          </label>
          <TextInput
            id="ask-rename-name"
            dir="auto"
            value={label}
            maxLength={ASK_LABEL_MAX_LENGTH}
            onChange={({ target }) => setLabel(target.value)}
          />
          <DialogFooter>
            <Button type="button" variant="ghost" onClick={onClose}>
              {t("asks.rename.cancel")}
            </Button>
            <Button type="submit" busy={isPending} disabled={!label.trim()}>
              {t("asks.rename.save")}
            </Button>
          </DialogFooter>
        </form>
      </DialogContent>
    </Dialog>
  );
}

/**
 * The label is wrapped by isolated before it goes into the title, since it's the user's own text
 * inside a translated sentence.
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
        // The dialog doesn't wait for the answer, which is why busy is fixed at false below; a
        // failed deletion shows up as a notice.
        mutate(ask.id);
        onClose();
      }}
      busy={false}
    >
      {t("asks.remove.description")}
    </ConfirmDialog>
  );
}
