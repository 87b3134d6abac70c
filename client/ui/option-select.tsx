/*
 * Builds a select from pairs of value and text, where values may be strings or numbers. The select
 * underneath works with strings, so values go in through String, and a choice is looked up among
 * the options again to give the caller the value in its own type.
 */
import type { ComponentProps, ReactNode } from "react";
import {
  Select,
  SelectContent,
  SelectItem,
  SelectTrigger,
  type SelectTriggerProps,
  SelectValue,
} from "./select";

interface OptionSelectProps<Value extends string | number>
  extends Omit<SelectTriggerProps, "value" | "onChange"> {
  value: Value;
  /**
   * The values must differ as strings too, as these serve both as item values and for the lookup.
   */
  options: readonly (readonly [value: Value, text: ReactNode])[];
  placeholder?: ReactNode;
  align?: ComponentProps<typeof SelectContent>["align"];
  onChange: (value: Value) => void;
}

/** One of a few, chosen from a list. What is inside stands before the chosen one. */
export function OptionSelect<Value extends string | number>({
  value,
  options,
  placeholder,
  align = "start",
  onChange,
  disabled,
  children,
  ...trigger
}: OptionSelectProps<Value>) {
  function choose(name: string): void {
    // With the options 10 and 20, choosing the second gives "20", which finds the pair and passes
    // on the number 20. A name that matches no option is dropped.
    const chosen = options.find(([option]) => String(option) === name);
    if (chosen) onChange(chosen[0]);
  }
  return (
    <Select value={String(value)} onValueChange={choose} disabled={disabled}>
      <SelectTrigger {...trigger}>
        {children}
        <SelectValue placeholder={placeholder} />
      </SelectTrigger>
      <SelectContent position="popper" align={align}>
        {options.map(([option, text]) => (
          <SelectItem key={option} value={String(option)}>
            {text}
          </SelectItem>
        ))}
      </SelectContent>
    </Select>
  );
}
