/*
 * Draws a date field and a time field over the state of `useTypedTime`, which the caller holds.
 * Each field sends only its own part to `change`, which keeps the other part and clears the mark
 * of a passed time. While that mark is set, both fields are invalid and share one message below
 * them.
 */
import { FieldError } from "~/client/ui/field";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import type { useTypedTime } from "./typed-time";

interface TypedTimeFieldsProps {
  value: ReturnType<typeof useTypedTime>;
  labels: Record<"date" | "time" | "past", string>;
}

export function TypedTimeFields({ value: { typed, isPast, change }, labels }: TypedTimeFieldsProps) {
  return (
    <>
      <div className="flex flex-wrap gap-3 *:grow">
        <LabelledTextField
          label={labels.date}
          type="date"
          aria-invalid={isPast}
          value={typed.date}
          onChange={({ target }) => change({ date: target.value })}
        />
        <LabelledTextField
          label={labels.time}
          type="time"
          aria-invalid={isPast}
          value={typed.time}
          onChange={({ target }) => change({ time: target.value })}
        />
      </div>
      {isPast && <FieldError>{labels.past}</FieldError>}
    </>
  );
}
