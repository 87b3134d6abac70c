/*
 * Shows one file in a dialog, with its name and actions in a fixed header above a preview that
 * scrolls. The file prop alone decides whether the dialog is open, so closing only calls onClose
 * and the owner has to set the file to null.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { Dialog, DialogDescription, DialogPanel, DialogTitle } from "~/client/ui/dialog";
import { ForeignText } from "~/client/ui/foreign-text";
import { opensOnlyInDrive } from "../files/file-limits";
import type { StorageFile } from "../storage-api";
import { DownloadButton, DriveLink } from "./file-actions";
import { StoragePreviewBody } from "./storage-preview-body";

interface StoragePreviewDialogProps {
  file: StorageFile | null;
  onClose: () => void;
}

/** A file of a drive, as far as it can be shown, and the ways to have it. */
export function StoragePreviewDialog({ file, onClose }: StoragePreviewDialogProps) {
  const { t } = useTranslation("storage");
  // The body's key joins provider and id, so another file mounts it anew and no state of the last
  // one stays. The download button is left out only for a file over 100 MiB that has a link;
  // without a link it stays, so the header always holds at least one action.
  return (
    <Dialog open={file !== null} onOpenChange={(isOpen) => isOpen || onClose()}>
      {file && (
        <DialogPanel className="max-h-[calc(100dvh-2*var(--spacing-dialog-edge))] w-fit min-w-[min(32rem,96vw)] max-w-[min(64rem,96vw)] *:data-[slot=dialog-close]:top-3">
          <header className="flex h-14 shrink-0 items-center gap-1.5 ps-5 pe-13">
            <DialogTitle className="flex min-w-0 flex-1 font-sans text-sm">
              <ForeignText>{file.name}</ForeignText>
            </DialogTitle>
            <DialogDescription className="sr-only">{t("preview.title")}</DialogDescription>
            {!opensOnlyInDrive(file) && <DownloadButton file={file} isTight />}
            <DriveLink file={file} isTight />
          </header>
          <div className="flex min-h-0 flex-1 flex-col overflow-y-auto overscroll-contain px-2 pb-2">
            <StoragePreviewBody key={`${file.provider} ${file.id}`} file={file} onGiveUp={onClose} />
          </div>
        </DialogPanel>
      )}
    </Dialog>
  );
}
