import type { ComponentProps } from "react";
import { mergeClasses } from "./classes";
import { TextInput } from "./input";

interface DateTimeInputProps extends ComponentProps<typeof TextInput> {
  type: "date" | "time" | "datetime-local" | "month";
}

/** The browser's own field for a day or a time, which knows each country's order and digits. */
export function DateTimeInput({ className, ...props }: DateTimeInputProps) {
  return <TextInput className={mergeClasses("w-auto tabular-nums", className)} {...props} />;
}
