/*
 * Shows a dialog with a date and a time field and reports the chosen instant as an ISO string. The
 * fields start from a suggestion and are kept as typed; only submitting turns them into an
 * instant. A refused entry marks both fields and keeps the dialog open, while an accepted one
 * closes it and then reports. The dialog is open as long as it is mounted, so the parent has to
 * remove it in onClose.
 */
import { type FormEvent, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import {
  Dialog,
  DialogContent,
  DialogDescription,
  DialogFooter,
  DialogHeader,
  DialogTitle,
} from "~/client/ui/dialog";
import { FieldError } from "~/client/ui/field";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { customSnoozeInstant, defaultCustomSnooze, type TypedTime } from "./snooze-times";

interface CustomSnoozeDialogProps {
  onClose: () => void;
  onPick: (instant: string) => void;
}

/** Asks when something should come back. */
export function CustomSnoozeDialog({ onClose, onPick }: CustomSnoozeDialogProps) {
  const { t } = useTranslation("feed");
  // The initializer runs once on mount, so the suggestion doesn't move while the user types.
  // Opened at 10:07, it offers 11:15.
  const [typed, setTyped] = useState(() => defaultCustomSnooze(Date.now()));
  const [isPast, setPast] = useState(false);

  function change(part: Partial<TypedTime>) {
    setTyped({ ...typed, ...part });
    // The complaint belongs to the last submitted entry and goes with the first change to it.
    setPast(false);
  }

  function submit(event: FormEvent) {
    event.preventDefault();
    // The clock is read anew, as the dialog may have been open for a while. At 10:00 sharp, 10:01
    // is refused and 10:02 taken; an empty field also gives null and so the same message.
    const instant = customSnoozeInstant(typed, Date.now());
    if (!instant) return setPast(true);
    // onClose runs before onPick, so a caller must not clear there what onPick still needs.
    onClose();
    onPick(instant);
  }

  return (
    <Dialog open onOpenChange={(stays) => !stays && onClose()}>
      <DialogContent>
        <DialogHeader>
          <DialogTitle>{t("proactivity.proposals.snoozeCustom.title")}</DialogTitle>
          <DialogDescription>{t("proactivity.proposals.snoozeCustom.description")}</DialogDescription>
        </DialogHeader>
        <form noValidate onSubmit={submit} className="flex flex-col gap-4">
          <div className="grid grid-cols-2 gap-3">
            <LabelledTextField
              label={t("proactivity.proposals.snoozeCustom.date")}
              type="date"
              aria-invalid={isPast}
              value={typed.date}
              onChange={({ target }) => change({ date: target.value })}
            />
            <LabelledTextField
              label={t("proactivity.proposals.snoozeCustom.time")}
              type="time"
              aria-invalid={isPast}
              value={typed.time}
              onChange={({ target }) => change({ time: target.value })}
            />
          </div>
          {isPast && <FieldError>{t("proactivity.proposals.snoozeCustom.past")}</FieldError>}
          <DialogFooter>
            <Button type="button" variant="ghost" onClick={onClose}>
              {t("proactivity.proposals.snoozeCustom.cancel")}
            </Button>
            <Button type="submit">{t("proactivity.proposals.snoozeCustom.submit")}</Button>
          </DialogFooter>
        </form>
      </DialogContent>
    </Dialog>
  );
}
