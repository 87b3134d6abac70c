/*
 * A list of checkboxes, one for each kind of push notification. The parent owns the choice: a
 * click on a row goes up through toggle, which hands onChange a whole new list, and the boxes
 * follow once that comes back as chosen.
 */
import { useId } from "react";
import { PUSH_KINDS, type PushKind } from "~/client/api/preference-values";
import { useTranslation } from "~/client/i18n/use-translation";
import { Checkbox } from "~/client/ui/checkbox";

interface PushKindsPickerProps {
  chosen: readonly PushKind[];
  onChange: (chosen: readonly PushKind[]) => void;
}

/** Every kind of notification, to be left out one by one. */
export function PushKindsPicker({ chosen, onChange }: PushKindsPickerProps) {
  // Filters the full list and doesn't edit chosen, so the result keeps the order of PUSH_KINDS
  // however the boxes were clicked. With kinds A, B, C and C chosen, turning A on gives A, C;
  // turning C off then leaves A.
  const toggle = (kind: PushKind, isOn: boolean) =>
    onChange(PUSH_KINDS.filter((one) => (one === kind ? isOn : chosen.includes(one))));
  return (
    <ul>
      {PUSH_KINDS.map((kind) => (
        <li key={kind} className="border-border-subtle border-b last:border-b-0">
          <KindRow kind={kind} isOn={chosen.includes(kind)} onToggle={(isOn) => toggle(kind, isOn)} />
        </li>
      ))}
    </ul>
  );
}

interface KindRowProps {
  kind: PushKind;
  isOn: boolean;
  onToggle: (isOn: boolean) => void;
}

function KindRow({ kind, isOn, onToggle }: KindRowProps) {
  const { t } = useTranslation("settings");
  // One id for each row, from which the ids of its label and hint are built, so several rows or
  // pickers on a page don't clash.
  const id = useId();
  // The label element wraps the hint too, which makes the whole row clickable. The aria attributes
  // keep the two apart for screen readers: the label is the name, the hint the description.
  return (
    <label htmlFor={id} className="flex gap-3 py-2.5">
      <Checkbox
        id={id}
        aria-labelledby={`${id}-label`}
        aria-describedby={`${id}-hint`}
        checked={isOn}
        onCheckedChange={(checked) => onToggle(checked === true)}
        className="mt-0.5"
      />
      <span className="flex flex-col gap-0.5">
        <span id={`${id}-label`} className="font-medium text-row-title">
          {t(`notifications.kinds.${kind}.label`)}
        </span>
        <span id={`${id}-hint`} className="text-faint text-meta">
          {t(`notifications.kinds.${kind}.hint`)}
        </span>
      </span>
    </label>
  );
}
