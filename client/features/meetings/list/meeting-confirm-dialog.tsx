/*
 * Wraps a button so that pressing it opens a question, and runs `onConfirm` only after a yes.
 */
import { Slot } from "radix-ui";
import { type ReactElement, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";

interface MeetingConfirmDialogProps {
  title: string;
  description: string;
  /**
   * Starts the work; the dialog neither waits for it nor shows its failure.
   */
  onConfirm: () => void;
  /** The button that asks. */
  children: ReactElement;
}

/** Asks before something of a meeting is deleted. */
export function MeetingConfirmDialog({ title, description, onConfirm, children }: MeetingConfirmDialogProps) {
  const { t } = useTranslation("meetings");
  const [isOpen, setOpen] = useState(false);
  // The slot adds its click handler to the child instead of wrapping it, so the child must be one
  // element that passes `onClick` on.
  return (
    <>
      <Slot.Root onClick={() => setOpen(true)}>{children}</Slot.Root>
      <ConfirmDialog
        open={isOpen}
        onClose={() => setOpen(false)}
        title={title}
        cancelLabel={t("consent.cancel")}
        confirmLabel={title}
        onConfirm={() => {
          // Closes first, which is why `busy` can stay false.
          setOpen(false);
          onConfirm();
        }}
        busy={false}
      >
        {description}
      </ConfirmDialog>
    </>
  );
}
