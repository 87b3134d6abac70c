import { type ReactNode, useState } from "react";
import { FormAlert } from "./alert";
import {
  AlertDialog,
  AlertDialogCancel,
  AlertDialogContent,
  AlertDialogDescription,
  AlertDialogFooter,
  AlertDialogHeader,
  AlertDialogTitle,
} from "./alert-dialog";
import { Button } from "./button";
import { singlePress } from "./stray-presses";

interface ConfirmDialogProps {
  open: boolean;
  onClose: () => void;
  title: string;
  /** What will happen. */
  children: ReactNode;
  cancelLabel: string;
  confirmLabel: string;
  onConfirm: () => void;
  /** While it happens, the dialog stays; the caller closes it once it is done. */
  busy: boolean;
  /** There is nothing yet that could be confirmed. */
  disabled?: boolean;
  /** Why it was refused. */
  error?: string | null;
  /** Red, as for most things that one asks about; "default" where nothing is lost. */
  variant?: "destructive" | "default";
}

/** Asks before something happens that can't be taken back. */
export function ConfirmDialog({
  open,
  onClose,
  title,
  children,
  cancelLabel,
  confirmLabel,
  onConfirm,
  busy,
  disabled = false,
  error = null,
  variant = "destructive",
}: ConfirmDialogProps) {
  // Long lists have one in every row, and few are ever opened.
  const [wasOpened, setOpened] = useState(open);
  if (open && !wasOpened) setOpened(true);
  if (!wasOpened) return null;
  return (
    <AlertDialog open={open} onOpenChange={(stays) => !stays && !busy && onClose()}>
      <AlertDialogContent size="sm">
        <AlertDialogHeader>
          <AlertDialogTitle>{title}</AlertDialogTitle>
          <AlertDialogDescription asChild>
            <div>{children}</div>
          </AlertDialogDescription>
        </AlertDialogHeader>
        <div className="text-balance text-center empty:hidden">
          <FormAlert message={error} />
        </div>
        <AlertDialogFooter>
          <AlertDialogCancel disabled={busy}>{cancelLabel}</AlertDialogCancel>
          <Button variant={variant} busy={busy} disabled={disabled} onClick={singlePress(onConfirm)}>
            {confirmLabel}
          </Button>
        </AlertDialogFooter>
      </AlertDialogContent>
    </AlertDialog>
  );
}
