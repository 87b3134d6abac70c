import { showFailure } from "~/client/api/notices";
import { whenOnline } from "~/client/base/when-online";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useOnDemand } from "~/client/shared/use-on-demand";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import { memoryTitle, useDeleteMemory } from "../memory-api";
import { MemoryEditorDialog } from "./memory-editor";
import { memoryPreview } from "./memory-values";
import type { MemoryDialog } from "./use-memory-dialogs";

const loadContactCard = () =>
  whenOnline(async () => (await import("~/client/features/contacts/contact-card-dialog")).ContactCardDialog);
const loadContactsImport = () =>
  whenOnline(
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
  const deleting = useDeleteMemory({ mutation: { onError: (error) => showFailure(error) } });
  const kind = dialog?.kind;
  const ContactCard = useOnDemand({
    isWanted: kind === "contact",
    load: loadContactCard,
    onFailure: onClose,
  });
  const ContactsImport = useOnDemand({
    isWanted: kind === "importPeople",
    load: loadContactsImport,
    onFailure: onClose,
  });
  const layer = { onOpenChange: (stays: boolean) => stays || onClose() };
  return (
    <>
      {ContactCard && (
        <ContactCard
          contactId={dialog?.kind === "contact" ? dialog.contactId : null}
          open={kind === "contact"}
          {...layer}
        />
      )}
      {ContactsImport && <ContactsImport open={kind === "importPeople"} {...layer} />}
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
