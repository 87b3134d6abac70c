import type { ReactNode } from "react";
import { focusRingInsideClass, mergeClasses } from "~/client/ui/classes";
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from "~/client/ui/select";

interface BoxedSelectProps {
  label: string;
  value: string;
  options: readonly (readonly [value: string, text: ReactNode])[];
  placeholder?: string;
  describedBy?: string | undefined;
  isInvalid?: boolean;
  className?: string;
  onChange: (value: string) => void;
}

/** A choice within an `InputGroup`, whose box it shares with the other controls. */
export function BoxedSelect({
  label,
  value,
  options,
  placeholder,
  describedBy,
  isInvalid = false,
  className,
  onChange,
}: BoxedSelectProps) {
  return (
    <Select value={value} onValueChange={onChange}>
      <SelectTrigger
        aria-label={label}
        aria-invalid={isInvalid || undefined}
        aria-describedby={describedBy}
        className={mergeClasses(
          "shrink-0 rounded-none border-0 border-border-default data-[size=default]:h-full aria-invalid:ring-0",
          focusRingInsideClass,
          className,
        )}
      >
        <SelectValue placeholder={placeholder} />
      </SelectTrigger>
      <SelectContent position="popper" align="start">
        {options.map(([option, text]) => (
          <SelectItem key={option} value={option}>
            {text}
          </SelectItem>
        ))}
      </SelectContent>
    </Select>
  );
}
