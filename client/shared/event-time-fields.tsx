import type { UseFormRegisterReturn } from "react-hook-form";
import { FieldLabel } from "~/client/ui/field";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { Switch } from "~/client/ui/switch";
import type { TypedTimes } from "./event-times";

interface EventTimeFieldsProps {
  labels: Record<"date" | "allDay" | "start" | "end", string>;
  register: (name: keyof TypedTimes) => UseFormRegisterReturn;
  errorOf: (name: keyof TypedTimes) => string | undefined;
  allDay: boolean;
  onAllDayChange: (allDay: boolean) => void;
}

/** Day and times of an event, in a form with the values of `TypedTimes`. */
export function EventTimeFields({ labels, register, errorOf, allDay, onAllDayChange }: EventTimeFieldsProps) {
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
          <Switch checked={allDay} onCheckedChange={onAllDayChange} />
          {labels.allDay}
        </FieldLabel>
      </div>
      {!allDay && (
        <div className="grid grid-cols-2 items-start gap-x-3">
          <LabelledTextField
            type="time"
            label={labels.start}
            registration={register("startTime")}
            error={errorOf("startTime")}
          />
          <LabelledTextField
            type="time"
            label={labels.end}
            registration={register("endTime")}
            error={errorOf("endTime")}
          />
        </div>
      )}
    </>
  );
}
