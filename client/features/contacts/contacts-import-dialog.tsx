/*
 * Draws the import dialog from the current step in ContactsImportStore, one screen for each stage.
 * Its buttons change nothing locally: they call into the import flow, which stores the next step,
 * and that brings up the next screen. Because the step lives outside the components, closing the
 * dialog doesn't stop an import, and opening it again during one shows its progress.
 */
import { useLayoutEffect } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { focusRingClass } from "~/client/ui/classes";
import {
  Dialog,
  DialogContent,
  DialogDescription,
  DialogFooter,
  DialogHeader,
  DialogTitle,
} from "~/client/ui/dialog";
import { leaveToSearch } from "~/client/ui/search-field";
import { Spinner } from "~/client/ui/spinner";
import { ImportChooseList } from "./import/import-choose-list";
import {
  ContactsImportStore,
  confirmImport,
  type ImportStep,
  resetImport,
  showImport,
} from "./import/import-flow";
import { ImportReportSummary } from "./import/import-report-summary";
import { ImportSourceList } from "./import/import-source-list";

interface ContactsImportDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
}

/** Brings people into the contacts, after a look at what would become of each. */
export function ContactsImportDialog({ open, onOpenChange }: ContactsImportDialogProps) {
  const { t } = useTranslation("memory");
  // A layout effect runs before the browser paints, so a step left from last time is reset before
  // anybody sees it. The function that showImport returns is the cleanup: it runs on closing or
  // unmounting and marks the dialog as hidden, after which an import reports its end in a notice
  // and an unfinished plan is dropped.
  useLayoutEffect(() => (open ? showImport() : undefined), [open]);
  return (
    <Dialog open={open} onOpenChange={onOpenChange}>
      <DialogContent onEscapeKeyDown={leaveToSearch}>
        <DialogHeader>
          <DialogTitle>{t("contacts.import.title")}</DialogTitle>
          <DialogDescription className="text-pretty text-subtitle">
            {t("contacts.import.description")}
          </DialogDescription>
        </DialogHeader>
        <ImportSteps onClose={() => onOpenChange(false)} />
      </DialogContent>
    </Dialog>
  );
}

function ImportSteps({ onClose }: { onClose: () => void }) {
  const step = ContactsImportStore((state) => state.step);
  return (
    <div tabIndex={-1} className={`flex flex-1 flex-col gap-4 rounded-lg ${focusRingClass}`}>
      <Step step={step} onClose={onClose} />
    </div>
  );
}

function Step({ step, onClose }: { step: ImportStep; onClose: () => void }) {
  const { t } = useTranslation("memory");
  // Shared by the preview and the error screen. Going back also starts a new run number, so a late
  // answer to the old run can't replace the source list.
  const back = (
    <Button variant="outline" size="sm" onClick={resetImport}>
      {t("contacts.import.back")}
    </Button>
  );
  switch (step.kind) {
    case "pick":
      return <ImportSourceList />;
    // The kind completes the text key, so "planning" reads `contacts.import.busy.planning`;
    // another kind of waiting needs a text of its own there.
    case "reading":
    case "planning":
    case "importing":
      return (
        <p role="status" className="flex h-40 items-center justify-center gap-2.5 text-muted">
          <Spinner />
          {t(`contacts.import.busy.${step.kind}`)}
        </p>
      );
    // The button counts the whole selection, including rows that the filter hides, and
    // confirmImport brings those in too.
    case "preview":
      return (
        <>
          <ImportReportSummary step={step} />
          <ImportChooseList preview={step} />
          <DialogFooter>
            {back}
            <Button
              size="sm"
              aria-disabled={step.selected.size === 0}
              onClick={() => void confirmImport(step)}
            >
              {t("contacts.import.confirm", { count: step.selected.size })}
            </Button>
          </DialogFooter>
        </>
      );
    case "done":
      return (
        <>
          <ImportReportSummary step={step} />
          <DialogFooter>
            <Button size="sm" onClick={onClose}>
              {t("contacts.import.close")}
            </Button>
          </DialogFooter>
        </>
      );
    // The source's name is translated first and then put into the message for the error code, so
    // each source and each code needs its own text.
    case "error":
      return (
        <>
          <FormAlert
            message={t(`contacts.import.errors.${step.code}`, {
              source: t(`contacts.import.sources.${step.source}`),
            })}
          />
          <DialogFooter>{back}</DialogFooter>
        </>
      );
  }
}
