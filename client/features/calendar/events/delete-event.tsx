/*
 * Offers a delete button, as words or as an icon, and asks in a dialog before the event is
 * deleted. Either button only sets `isAsking`; the mutation starts from the dialog's confirmation.
 * Failures are shown as a notice, since the dialog has closed by then.
 */
import { Trash2 } from "lucide-react";
import { useState } from "react";
import { showFailure } from "~/client/api/notices";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import { IconButton } from "~/client/ui/icon-button";
import { type CalendarEvent, isOwnReminder, useDeleteEvent } from "../calendar-api";

interface DeleteEventProps {
  event: CalendarEvent;
  /** As words in the editor's foot, where it also closes the editor. */
  onDelete?: () => void;
}

/** Deletes an event once it was asked. It leaves the lists at once, and comes back when the calendar refuses. */
export function DeleteEvent({ event, onDelete }: DeleteEventProps) {
  const { t } = useTranslation("calendar");
  const [isAsking, setAsking] = useState(false);
  // The handler is given to the hook and not to `mutate`, because React Query drops callbacks
  // passed to `mutate` once the component unmounts, which `onDelete` can bring about by closing
  // the editor.
  const deleting = useDeleteEvent({ mutation: { onError: (error) => showFailure(error) } });
  const label = t(isOwnReminder(event) ? "event.cancelReminder" : "event.delete", { title: event.title });
  return (
    <>
      {onDelete ? (
        <Button variant="ghost" className="text-danger-text" onClick={() => setAsking(true)}>
          <Trash2 aria-hidden />
          {t("editor.delete")}
        </Button>
      ) : (
        <IconButton
          icon={Trash2}
          variant="ghost"
          size="icon-sm"
          label={label}
          busy={deleting.isPending}
          onClick={() => setAsking(true)}
        />
      )}
      <ConfirmDialog
        open={isAsking}
        title={t("confirmDelete.title", { title: isolated(event.title) })}
        cancelLabel={t("confirmDelete.cancel")}
        confirmLabel={t("confirmDelete.confirm")}
        busy={false}
        onClose={() => setAsking(false)}
        onConfirm={() => {
          // The dialog closes before the request starts, which is why its `busy` can stay false.
          setAsking(false);
          deleting.mutate(event);
          onDelete?.();
        }}
      >
        {null}
      </ConfirmDialog>
    </>
  );
}
