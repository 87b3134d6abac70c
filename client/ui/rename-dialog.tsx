/*
 * Shows a dialog with one text field, filled with the present name, and hands the trimmed text to
 * the caller on submit. The draft lives here, while the busy state and the error come from the
 * caller, who does the saving.
 */
import { type FormEvent, useId, useState } from "react";
import { FormAlert } from "./alert";
import { Button } from "./button";
import { DialogFooter, TitledDialog } from "./dialog";
import { TextInput } from "./input";

interface RenameDialogProps {
  /** The name until now. */
  name: string;
  /**
   * Applies to the text as typed, so spaces that are trimmed later count too.
   */
  maxLength: number;
  title: string;
  fieldLabel: string;
  cancelLabel: string;
  saveLabel: string;
  onClose: () => void;
  /** Gets the new name, trimmed and never empty. The caller closes the dialog once it is saved. */
  onSave: (name: string) => void;
  busy: boolean;
  /** Why it was refused. */
  error?: string | null;
}

/** Asks for another name. */
export function RenameDialog({
  name,
  maxLength,
  title,
  fieldLabel,
  cancelLabel,
  saveLabel,
  onClose,
  onSave,
  busy,
  error = null,
}: RenameDialogProps) {
  const fieldId = useId();
  // Read on the first render only: a name that changes while the dialog is open doesn't replace
  // the draft.
  const [draft, setDraft] = useState(name);
  // "  Plan " becomes "Plan"; spaces alone become an empty string, which disables the save button.
  const newName = draft.trim();
  function save(event: FormEvent) {
    // Without this the browser would submit the form itself and load a page.
    event.preventDefault();
    // Checked here as well as on the button, so that a submit during a save doesn't call onSave
    // again. An unchanged name is passed on like any other.
    if (newName && !busy) onSave(newName);
  }
  return (
    <TitledDialog title={title} onClose={onClose}>
      <form onSubmit={save} className="flex flex-col gap-4">
        <label htmlFor={fieldId} className="font-medium text-sm">
          {fieldLabel}
        </label>
        <TextInput
          id={fieldId}
          dir="auto"
          value={draft}
          maxLength={maxLength}
          onChange={({ target }) => setDraft(target.value)}
        />
        <FormAlert message={error} />
        <DialogFooter>
          <Button variant="outline" onClick={onClose}>
            {cancelLabel}
          </Button>
          <Button type="submit" busy={busy} disabled={!newName}>
            {saveLabel}
          </Button>
        </DialogFooter>
      </form>
    </TitledDialog>
  );
}
