import type { ReactNode } from "react";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import { useLast } from "~/client/ui/use-last";

interface FinalQuestionProps<Subject> {
  /** What it is about, as it stood on screen when it was asked; null while nothing is asked. */
  subject: Subject | null;
  onClose: () => void;
  /** Names the person, the file or the days. */
  title: (subject: Subject) => string;
  /** Says what will be gone. */
  text: (subject: Subject) => ReactNode;
  cancelLabel: string;
  confirmLabel: string;
  /** Gets the very subject that the question named, whatever has been loaded since. */
  onConfirm: (subject: Subject) => void;
  busy?: boolean;
}

/** Asks before something happens that can't be undone. The focus is on "Cancel". */
export function FinalQuestion<Subject>({
  subject,
  title,
  text,
  onConfirm,
  busy = false,
  ...dialog
}: FinalQuestionProps<Subject>) {
  const named = useLast(subject);
  if (named === null) return null;
  return (
    <ConfirmDialog
      {...dialog}
      open={subject !== null}
      title={title(named)}
      onConfirm={() => onConfirm(named)}
      busy={busy}
    >
      {text(named)}
    </ConfirmDialog>
  );
}
