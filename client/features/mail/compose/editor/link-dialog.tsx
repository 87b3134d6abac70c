import { type FormEvent, useId, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { DialogFooter, TitledDialog } from "~/client/ui/dialog";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { linkAddress } from "./link-address";

interface LinkDialogProps {
  /** Takes the focus back, with the address of the link if there is to be one. */
  onClosed: (address: string | null) => void;
}

/** Asks for the address of a link. It gets its place once the editor has the focus again. */
export function LinkDialog({ onClosed }: LinkDialogProps) {
  const { t } = useTranslation("mail");
  const formId = useId();
  const [typed, setTyped] = useState("");
  const [error, setError] = useState<"empty" | "unsafe" | null>(null);
  const [result, setResult] = useState<{ address: string | null } | null>(null);

  function submit(event: FormEvent): void {
    event.preventDefault();
    // The mail's own form lies around this one.
    event.stopPropagation();
    const address = linkAddress(typed);
    if (address === null) setError(typed.trim() === "" ? "empty" : "unsafe");
    else setResult({ address });
  }

  return (
    <TitledDialog
      open={!result}
      title={t("editor.linkDialog.title")}
      description={t("editor.linkDialog.description")}
      onClose={() => setResult({ address: null })}
      className="max-w-dialog-sm"
      onCloseAutoFocus={(event) => {
        event.preventDefault();
        onClosed(result?.address ?? null);
      }}
    >
      <form id={formId} noValidate onSubmit={submit}>
        <LabelledTextField
          type="url"
          dir="ltr"
          autoComplete="off"
          spellCheck={false}
          label={t("editor.linkDialog.address")}
          placeholder={t("editor.linkDialog.placeholder")}
          value={typed}
          onChange={({ target }) => {
            setTyped(target.value);
            setError(null);
          }}
          error={error ? t(`editor.linkDialog.errors.${error}`) : undefined}
        />
      </form>
      <DialogFooter>
        <Button variant="outline" onClick={() => setResult({ address: null })}>
          {t("editor.linkDialog.cancel")}
        </Button>
        <Button type="submit" form={formId}>
          {t("editor.linkDialog.insert")}
        </Button>
      </DialogFooter>
    </TitledDialog>
  );
}
