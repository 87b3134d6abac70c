/*
 * Draws the renewal parts of a card: a checklist, and a form for the new expiry date. The form
 * keeps no state: its value comes from the caller, changes go back through onChange, and
 * submitting it calls onSave.
 */
import type { FormEvent } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { CardActions, CardButton } from "../card-frame";

export function RenewalChecklist({ entries }: { entries: readonly string[] }) {
  const { t } = useTranslation("feed");
  // With no entries the heading and the general note go too, so a caller can pass an empty list
  // for a card that isn't a renewal.
  if (entries.length === 0) return null;
  return (
    <div className="mt-3">
      <p className="text-faint text-xs">{t("proactivity.proposals.renewal.checklist")}</p>
      <ul className="mt-0.5 list-disc ps-4 text-subtitle leading-6 marker:text-faint">
        {entries.map((entry, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: two entries may be alike
          <li key={place}>
            <bdi>{entry}</bdi>
          </li>
        ))}
      </ul>
      <p className="mt-1 text-faint text-xs">{t("proactivity.proposals.renewal.general")}</p>
    </div>
  );
}

interface RenewalDateFormProps {
  value: string;
  busy: boolean;
  onChange: (date: string) => void;
  onSave: () => void;
  onCancel: () => void;
}

/** Takes the date until which a renewed document holds. */
export function RenewalDateForm({ value, busy, onChange, onSave, onCancel }: RenewalDateFormProps) {
  const { t } = useTranslation("feed");
  function save(event: FormEvent) {
    // Without this the browser would submit the form itself and load the page anew.
    event.preventDefault();
    // The button is disabled only for an empty date, so busy is checked here to keep a second
    // submission from saving again.
    if (value && !busy) onSave();
  }
  return (
    <form noValidate onSubmit={save} className="mt-3">
      <LabelledTextField
        type="date"
        label={t("proactivity.proposals.renewal.newDate")}
        value={value}
        autoFocus
        onChange={({ target }) => onChange(target.value)}
      />
      <CardActions>
        <CardButton lead type="submit" busy={busy} disabled={!value}>
          {t("proactivity.proposals.renewal.save")}
        </CardButton>
        <CardButton onClick={onCancel}>{t("proactivity.proposals.renewal.cancel")}</CardButton>
      </CardActions>
    </form>
  );
}
