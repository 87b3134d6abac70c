/*
 * Shows the day, the whole-day switch and the two times of an event, with the values held by the
 * caller's form. Typing a start writes a new end into the form, computed from a remembered length;
 * typing an end renews that length. The length lives in a ref outside the form, so it outlasts an
 * end that had to be cut off at the end of the day.
 */
import { type ChangeEvent, useRef } from "react";
import type { RegisterOptions, UseFormRegisterReturn } from "react-hook-form";
import { FieldLabel } from "~/client/ui/field";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { Switch } from "~/client/ui/switch";
import { type EventTimes, lengthKeeper, type TypedTimes } from "./event-times";

/** A form that has these values among others. */
interface TimesForm {
  register: (name: keyof TypedTimes, options?: Pick<RegisterOptions, "onChange">) => UseFormRegisterReturn;
  watch: () => TypedTimes;
  /**
   * Two overloads instead of one general setter: these fields write nothing but the switch and the
   * end.
   */
  setValue: ((name: "allDay", value: boolean) => void) &
    ((name: "endTime", value: string, options: { shouldValidate: boolean }) => void);
}

interface EventTimeFieldsProps {
  labels: Record<"date" | "allDay" | "start" | "end", string>;
  form: TimesForm;
  /** The event as it was, null for a new one. */
  before: EventTimes | null;
  /**
   * Besides giving the text to show, a defined result tells that the end is in error and needs
   * validating again when the start moves.
   */
  errorOf: (name: keyof TypedTimes) => string | undefined;
}

/** Day and times of an event. It keeps its length while its start moves. */
export function EventTimeFields({ labels, form, before, errorOf }: EventTimeFieldsProps) {
  const { register, setValue } = form;
  const { allDay, startTime, endTime } = form.watch();
  // Made anew on each render, which loses nothing: it depends on `before` alone and remembers no
  // length itself.
  const { lengthOf, endAfter } = lengthKeeper(before);
  // The initial value counts on the first render only. With 10:00 to 11:00 it is 60; a start of
  // 23:30 cuts the end to 23:59, yet a start of 14:30 after that gives 15:30, because the 60 was
  // kept.
  const length = useRef(lengthOf(startTime, endTime));

  const moveEnd = ({ target }: ChangeEvent<HTMLInputElement>) => {
    // The start comes from the event, as `startTime` is still that of the last render. A cleared
    // start or an unknown length leaves the end as it is.
    const moved = target.value && length.current !== null ? endAfter(target.value, length.current) : endTime;
    // What was wrong with the end may be right by now.
    setValue("endTime", moved, { shouldValidate: errorOf("endTime") !== undefined });
  };
  // Runs when the user edits the end, not when `setValue` writes it, so a cut-off end doesn't
  // shorten the length. A cleared field keeps the last one.
  const noteLength = ({ target }: ChangeEvent<HTMLInputElement>) => {
    if (target.value) length.current = lengthOf(startTime, target.value);
  };

  return (
    <>
      <div className="grid grid-cols-2 items-start gap-x-3 max-sm:grid-cols-[1fr_auto]">
        <LabelledTextField
          type="date"
          label={labels.date}
          registration={register("date")}
          error={errorOf("date")}
        />
        <FieldLabel className="mt-7 h-input-h gap-2.5 ps-1 font-normal">
          <Switch checked={allDay} onCheckedChange={(isChecked) => setValue("allDay", isChecked)} />
          {labels.allDay}
        </FieldLabel>
      </div>
      {!allDay && (
        <div className="grid grid-cols-2 items-start gap-x-3">
          <LabelledTextField
            type="time"
            label={labels.start}
            registration={register("startTime", { onChange: moveEnd })}
            error={errorOf("startTime")}
          />
          <LabelledTextField
            type="time"
            label={labels.end}
            registration={register("endTime", { onChange: noteLength })}
            error={errorOf("endTime")}
          />
        </div>
      )}
    </>
  );
}
