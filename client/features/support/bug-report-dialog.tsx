/*
 * Draws the dialog in which a user describes a fault and may attach one file. The text, the file
 * and the sending belong to useBugReport, whose draft outlives the dialog, so closing it loses
 * nothing. Input goes to the hook through its setters, and submitting the form calls send. Once
 * the report has been sent, the hook calls onClose.
 */
import { Paperclip, X } from "lucide-react";
import { type ChangeEvent, useRef } from "react";
import { supportEmail } from "~/client/base/build-settings";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { DialogClose, DialogFooter, TitledDialog } from "~/client/ui/dialog";
import { FieldDescription } from "~/client/ui/field";
import { ForeignText } from "~/client/ui/foreign-text";
import { IconButton } from "~/client/ui/icon-button";
import { LabelledField } from "~/client/ui/labelled-field";
import { Textarea } from "~/client/ui/textarea";
import { BUG_REPORT_ACCEPT, BUG_REPORT_DESCRIPTION_MAX } from "./bug-report/bug-report-api";
import { useBugReport } from "./bug-report/use-bug-report";

interface BugReportDialogProps {
  open: boolean;
  onClose: () => void;
}

/** Tells the support what went wrong. What is written stays until it has been sent. */
export function BugReportDialog({ open, onClose }: BugReportDialogProps) {
  const { t } = useTranslation("support");
  const { description, setDescription, file, setFile, canSend, isSending, send } = useBugReport(onClose);
  return (
    <TitledDialog open={open} title={t("bug.title")} description={t("bug.description")} onClose={onClose}>
      <form
        noValidate
        className="contents"
        onSubmit={(event) => {
          // Otherwise the browser would submit the form itself and load the page anew.
          event.preventDefault();
          // The button is marked with aria-disabled, not disabled, so a submit can get here while
          // canSend is false. That does no harm, for send checks canSend itself.
          send();
        }}
      >
        <LabelledField label={t("bug.whatLabel")}>
          {(control) => (
            <Textarea
              {...control}
              rows={5}
              maxLength={BUG_REPORT_DESCRIPTION_MAX}
              placeholder={t("bug.whatPlaceholder")}
              readOnly={isSending}
              value={description}
              onChange={(event) => setDescription(event.target.value)}
            />
          )}
        </LabelledField>
        <Attachment file={file} onChange={setFile} />
        <div>
          <FieldDescription>{t("bug.context")}</FieldDescription>
          <FieldDescription>
            {t("bug.direct")} <a href={`mailto:${supportEmail}`}>{supportEmail}</a>
          </FieldDescription>
        </div>
        <DialogFooter>
          <DialogClose asChild>
            <Button variant="outline">{t("bug.cancel")}</Button>
          </DialogClose>
          <Button type="submit" busy={isSending} aria-disabled={!canSend}>
            {t("bug.send")}
          </Button>
        </DialogFooter>
      </form>
    </TitledDialog>
  );
}

interface AttachmentProps {
  file: File | null;
  /**
   * Null takes the attachment away.
   */
  onChange: (file: File | null) => void;
}

/**
 * The browser's own file field is hidden, and the visible button clicks it through the ref. The
 * field never shows what is attached: the name beside the button comes from the file prop, which
 * is why the field can be emptied after each choice.
 */
function Attachment({ file, onChange }: AttachmentProps) {
  const { t } = useTranslation("support");
  const inputRef = useRef<HTMLInputElement>(null);
  // The file has to be taken out before the field is emptied, for that empties its list of files
  // too.
  function take({ currentTarget: input }: ChangeEvent<HTMLInputElement>) {
    const [chosen] = input.files ?? [];
    // Emptied, the field tells also of the same file chosen again.
    input.value = "";
    // With an empty list there is no file here, and the one attached before stays. Only the remove
    // button passes null.
    if (chosen) onChange(chosen);
  }
  return (
    <div className="flex items-center gap-2">
      <Button data-focus-next variant="outline" size="sm" onClick={() => inputRef.current?.click()}>
        <Paperclip aria-hidden />
        {t("bug.attach")}
      </Button>
      <input
        ref={inputRef}
        type="file"
        hidden
        aria-label={t("bug.attach")}
        accept={BUG_REPORT_ACCEPT}
        onChange={take}
      />
      {file && (
        <>
          <ForeignText className="min-w-0 text-muted text-subtitle">{file.name}</ForeignText>
          <IconButton
            icon={X}
            label={t("bug.removeFile")}
            variant="ghost"
            size="icon-sm"
            onClick={() => onChange(null)}
          />
        </>
      )}
    </div>
  );
}
