/*
 * Lets the user type a date and a time in a dialog and hands the resulting instant to the caller
 * as a string. One hook result holds what was typed: the fields work on it, and submitting takes
 * the instant from it. Cancelling closes the dialog and reports nothing.
 */
import type { FormEvent } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { minuteMs } from "~/client/shared/times";
import { useTypedTime } from "~/client/shared/typed-time";
import { TypedTimeFields } from "~/client/shared/typed-time-fields";
import { Button } from "~/client/ui/button";
import { DialogFooter, TitledDialog } from "~/client/ui/dialog";

/**
 * In milliseconds: an hour and two minutes. It stands outside the component, so every drawing
 * passes the same object.
 */
const leads = { leadMs: 60 * minuteMs, shortestLeadMs: 2 * minuteMs };

interface CustomSnoozeDialogProps {
  onClose: () => void;
  onPick: (instant: string) => void;
}

/** Asks when something should come back. */
export function CustomSnoozeDialog({ onClose, onPick }: CustomSnoozeDialogProps) {
  const { t } = useTranslation("feed");
  const time = useTypedTime(leads);

  function submit(event: FormEvent) {
    // Otherwise the browser would send the form itself and load the page anew.
    event.preventDefault();
    const instant = time.take();
    // Without an instant, the dialog stays open and what was typed can still be corrected.
    if (!instant) return;
    // The caller is told to close before it gets the instant, so onPick can't count on the dialog
    // still being open.
    onClose();
    onPick(instant);
  }

  return (
    <TitledDialog
      title={t("proactivity.proposals.snoozeCustom.title")}
      description={t("proactivity.proposals.snoozeCustom.description")}
      onClose={onClose}
    >
      <form noValidate onSubmit={submit} className="flex flex-col gap-4">
        <TypedTimeFields
          value={time}
          labels={{
            date: t("proactivity.proposals.snoozeCustom.date"),
            time: t("proactivity.proposals.snoozeCustom.time"),
            past: t("proactivity.proposals.snoozeCustom.past"),
          }}
        />
        <DialogFooter>
          <Button variant="outline" onClick={onClose}>
            {t("proactivity.proposals.snoozeCustom.cancel")}
          </Button>
          <Button type="submit">{t("proactivity.proposals.snoozeCustom.submit")}</Button>
        </DialogFooter>
      </form>
    </TitledDialog>
  );
}
