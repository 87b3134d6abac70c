/*
 * Draws the dialog that the given state names and reports back when it should close; the state
 * itself is kept by the caller. The contact card, the import and the question about clearing are
 * always rendered and switched by their open flag. The editor and the question about deleting are
 * rendered only for their kind, because only then does the state carry a memory. Deleting happens
 * here, while clearing is left to onClearAll.
 */
import { showFailure } from "~/client/api/notices";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import { memoryTitle, useDeleteMemory } from "../memory-api";
import { MemoryEditorDialog } from "./memory-editor";
import { memoryPreview } from "./memory-values";
import type { MemoryDialog } from "./use-memory-dialogs";

/**
 * The dialogs for contacts are imported dynamically, so their code is not tied to this module by a
 * static import.
 */
const ContactCardDialog = lazyLayer(
  ["memory", "circle"],
  async () => (await import("~/client/features/contacts/contact-card-dialog")).ContactCardDialog,
);
const ContactsImportDialog = lazyLayer(
  ["memory"],
  async () => (await import("~/client/features/contacts/contacts-import-dialog")).ContactsImportDialog,
);

interface MemoryDialogsProps {
  dialog: MemoryDialog | null;
  /** Tells one opening from the next. */
  opening: number | undefined;
  onClose: () => void;
  onClearAll: () => void;
}

/** Whatever is open over the memory. */
export function MemoryDialogs({ dialog, opening, onClose, onClearAll }: MemoryDialogsProps) {
  const { t } = useTranslation("memory");
  // Held here and not in the question itself, which is gone by the time a failure can arrive.
  const deleting = useDeleteMemory({ mutation: { onError: (error) => showFailure(error) } });
  const kind = dialog?.kind;
  const layerOf = (one: MemoryDialog["kind"]) => ({
    onClose,
    open: kind === one,
    // Only false has an effect, and closes; true stops at the first operand.
    onOpenChange: (stays: boolean) => stays || onClose(),
  });
  // The editor has the opening as its key: a new number makes React mount it afresh, so text typed
  // in an earlier opening does not carry over.
  return (
    <>
      <ContactCardDialog
        contactId={dialog?.kind === "contact" ? dialog.contactId : null}
        {...layerOf("contact")}
      />
      <ContactsImportDialog {...layerOf("importPeople")} />
      {dialog?.kind === "edit" && (
        <MemoryEditorDialog key={opening} memory={dialog.memory} onClose={onClose} />
      )}
      {dialog?.kind === "delete" && (
        <ConfirmDialog
          open
          onClose={onClose}
          title={t("confirmDelete.title")}
          cancelLabel={t("confirmDelete.cancel")}
          confirmLabel={t("confirmDelete.confirm")}
          busy={false}
          onConfirm={() => {
            // The request is not awaited: the question closes at once, which is why it is never
            // busy, and a failure shows up later as a notice.
            deleting.mutate(dialog.memory.id);
            onClose();
          }}
        >
          {t("confirmDelete.body", { content: isolated(memoryPreview(memoryTitle(dialog.memory))) })}
        </ConfirmDialog>
      )}
      <ConfirmDialog
        open={kind === "clearAll"}
        onClose={onClose}
        title={t("confirmClearAll.title")}
        cancelLabel={t("confirmClearAll.cancel")}
        confirmLabel={t("confirmClearAll.confirm")}
        busy={false}
        onConfirm={() => {
          onClearAll();
          onClose();
        }}
      >
        {t("confirmClearAll.body")}
      </ConfirmDialog>
    </>
  );
}
