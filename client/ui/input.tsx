import type { ComponentProps } from "react";
import { mergeClasses } from "./classes";

/** What a browser fills in by itself keeps the field's own colours, which it would paint over. */
export const autofillClass =
  "autofill:inset-shadow-[0_0_0_100vmax_var(--color-field)] autofill:[-webkit-text-fill-color:var(--color-foreground)]";

/** The box of every control that one types or picks into. */
export const controlSurfaceClass = [
  autofillClass,
  "rounded-lg border border-border-control bg-field text-foreground text-sm transition-colors duration-fast hover:border-faint",
  "outline-ring-focus/35 outline-offset-0 focus-visible:border-border-focus focus-visible:outline-3",
  "aria-invalid:border-destructive aria-invalid:outline-destructive/35 aria-invalid:ring-3 aria-invalid:ring-destructive/15",
  "disabled:cursor-not-allowed disabled:border-border-subtle disabled:bg-surface-sunken disabled:text-muted",
];

/** What is typed into it is Latin in every language; only the placeholder may not be. */
export const latinInputClass = "rtl:text-right rtl:not-placeholder-shown:[direction:ltr]";

export interface TextInputProps extends ComponentProps<"input"> {
  controlSize?: "default" | "lg" | "sm";
}

export function TextInput({ type = "text", controlSize = "default", className, ...props }: TextInputProps) {
  return (
    <input
      type={type}
      data-slot="input"
      data-size={controlSize}
      className={mergeClasses(
        controlSurfaceClass,
        "w-full min-w-0 text-ellipsis px-3 data-[size=default]:h-control-h data-[size=lg]:h-input-h data-[size=sm]:h-8",
        "data-[size=lg]:px-4 data-[size=sm]:px-2.5 data-[size=sm]:text-field-sm",
        "file:me-3 file:inline-flex file:h-full file:border-0 file:bg-transparent file:font-medium file:text-foreground file:text-sm",
        className,
      )}
      {...props}
    />
  );
}
