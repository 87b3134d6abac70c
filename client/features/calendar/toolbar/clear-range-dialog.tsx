/*
 * Asks for a first day, a last day and a calendar, then deletes the events in that range. The two
 * fields hold date keys as text, and the range is worked out from them on each render, so the
 * confirm button follows what is typed. Confirming passes the range to useClearEvents; success
 * shows a toast with the totals and closes the dialog, while an error of the request is shown
 * inside it.
 */
import { useState } from "react";
import { errorMessageKey } from "~/client/api/error-texts";
import { toast } from "~/client/base/toast";
import { useTranslation } from "~/client/i18n/use-translation";
import { addDays, dateKey, parseDateKey } from "~/client/shared/times";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { type CalendarProvider, useClearEvents } from "../calendar-api";
import { useCalendarAddress } from "./calendar-search";
import { ProviderPills } from "./provider-pills";

interface ClearRangeDialogProps {
  providers: readonly CalendarProvider[];
  onClose: () => void;
}

/** Deletes every event of some days, beginning with the one that is selected. */
export function ClearRangeDialog({ providers, onClose }: ClearRangeDialogProps) {
  const { t } = useTranslation("calendar");
  const { t: messageOf } = useTranslation();
  const { selected } = useCalendarAddress();
  // Read once, when the dialog mounts; a later change of the selected day leaves the field alone.
  const [from, setFrom] = useState(() => dateKey(selected));
  // Both ends count, so adding 6 offers seven days: 3 March to 9 March.
  const [to, setTo] = useState(() => dateKey(addDays(selected, 6)));
  const [provider, setProvider] = useState<CalendarProvider | "all">("all");
  const { mutate: clear, isPending, error } = useClearEvents();
  const [first, last] = [parseDateKey(from), parseDateKey(to)];
  // Null while a date doesn't parse or the range runs backwards, which disables the confirm
  // button. The end is exclusive, so a last day of 9 March is sent as 10 March; without the added
  // day its events would be left out. Equal dates give one day.
  const window = first && last && first <= last ? { from: first, to: addDays(last, 1) } : null;

  function confirm() {
    if (!window) return;
    // "all" is an option of the pills only; the request expresses it by naming no provider.
    const of = provider === "all" ? undefined : provider;
    clear(
      { window, provider: of },
      {
        onSuccess(results) {
          // Adds one count up over all entries of the answer; an empty answer gives 0.
          const sum = (name: "deleted" | "failed") =>
            results.reduce((total, result) => total + result[name], 0);
          const counts = { deleted: sum("deleted"), failed: sum("failed") };
          // One failed event is enough for a warning: 5 deleted and 1 failed warns, with both
          // counts in the text. The dialog closes in either case.
          toast[counts.failed > 0 ? "warning" : "success"](t("clear.done", counts));
          onClose();
        },
      },
    );
  }

  return (
    <ConfirmDialog
      open
      onClose={onClose}
      title={t("clear.title")}
      cancelLabel={t("clear.cancel")}
      confirmLabel={t("clear.confirm")}
      busy={isPending}
      disabled={!window}
      error={error && messageOf(errorMessageKey(error))}
      onConfirm={confirm}
    >
      {t("clear.body")}
      <div className="mt-4 flex min-w-0 flex-col gap-4 text-start text-foreground">
        <div className="grid grid-cols-2 gap-3">
          <LabelledTextField
            type="date"
            label={t("clear.from")}
            value={from}
            onChange={({ target }) => setFrom(target.value)}
          />
          <LabelledTextField
            type="date"
            label={t("clear.to")}
            value={to}
            onChange={({ target }) => setTo(target.value)}
          />
        </div>
        {providers.length > 1 && (
          <ProviderPills options={["all", ...providers]} value={provider} onChange={setProvider} />
        )}
      </div>
    </ConfirmDialog>
  );
}
