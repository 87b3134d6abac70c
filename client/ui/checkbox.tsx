import { Check, Minus } from "lucide-react";
import { Checkbox as CheckboxPrimitive } from "radix-ui";
import type { ComponentProps } from "react";
import { mergeClasses } from "./classes";

/** Makes a small control easy to hit: three units to either side, two above and below. */
export const hitAreaClass = "relative after:absolute after:-inset-x-3 after:-inset-y-2";

export function Checkbox({ className, ...props }: ComponentProps<typeof CheckboxPrimitive.Root>) {
  return (
    <CheckboxPrimitive.Root
      data-slot="checkbox"
      className={mergeClasses(
        hitAreaClass,
        "group/checkbox flex size-4.5 shrink-0 items-center justify-center rounded-[5px] border border-border-control bg-surface-inset",
        "outline-offset-2 transition-colors duration-fast focus-visible:outline-2 focus-visible:outline-ring-focus",
        "group-has-focus-visible/field-label:outline-none",
        "data-[state=checked]:border-primary data-[state=checked]:bg-primary data-[state=checked]:text-primary-foreground",
        "data-[state=indeterminate]:border-primary data-[state=indeterminate]:bg-primary data-[state=indeterminate]:text-primary-foreground",
        "aria-invalid:border-destructive aria-invalid:outline-destructive aria-invalid:ring-3 aria-invalid:ring-destructive/15",
        "disabled:cursor-not-allowed disabled:opacity-50 group-has-disabled/field:opacity-50",
        className,
      )}
      {...props}
    >
      <CheckboxPrimitive.Indicator
        data-slot="checkbox-indicator"
        className="grid place-content-center text-current"
      >
        <Check
          aria-hidden
          strokeWidth={3}
          className="size-3.5 group-data-[state=indeterminate]/checkbox:hidden"
        />
        <Minus aria-hidden strokeWidth={3} className="size-3.5 group-data-[state=checked]/checkbox:hidden" />
      </CheckboxPrimitive.Indicator>
    </CheckboxPrimitive.Root>
  );
}
