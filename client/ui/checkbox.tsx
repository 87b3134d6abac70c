import { Check, Minus } from "lucide-react";
import { Checkbox as CheckboxPrimitive } from "radix-ui";
import type { ComponentProps } from "react";
import { focusRingClass, mergeClasses } from "./classes";

/**
 * What all small controls share: easy to hit, by three units to either side and two above and below, and with a
 * focus ring of their own unless they stand in a choice card, which has one.
 */
export const smallControlClass = [
  focusRingClass,
  "relative after:absolute after:-inset-x-3 after:-inset-y-2",
  "group-[:has(>[data-slot=field])]/field-label:outline-none",
];

export function Checkbox({ className, ...props }: ComponentProps<typeof CheckboxPrimitive.Root>) {
  return (
    <CheckboxPrimitive.Root
      data-slot="checkbox"
      className={mergeClasses(
        smallControlClass,
        "group/checkbox flex size-4.5 shrink-0 items-center justify-center rounded-[5px] border border-border-control bg-field",
        "transition-colors duration-fast hover:border-faint active:bg-surface-active",
        "data-[state=checked]:border-primary data-[state=checked]:bg-primary data-[state=checked]:text-primary-foreground",
        "data-[state=indeterminate]:border-primary data-[state=indeterminate]:bg-primary data-[state=indeterminate]:text-primary-foreground",
        "aria-invalid:border-destructive aria-invalid:outline-destructive aria-invalid:ring-3 aria-invalid:ring-destructive/15",
        "disabled:cursor-not-allowed disabled:opacity-50 group-has-disabled/field:opacity-50",
        className,
      )}
      {...props}
    >
      {/* The headless kit's indicator would have the browser compute the page's styles while it is still rendered. */}
      <span
        data-slot="checkbox-indicator"
        className="grid place-content-center group-data-[state=unchecked]/checkbox:hidden"
      >
        <Check
          aria-hidden
          strokeWidth={3}
          className="size-3.5 group-data-[state=indeterminate]/checkbox:hidden"
        />
        <Minus aria-hidden strokeWidth={3} className="size-3.5 group-data-[state=checked]/checkbox:hidden" />
      </span>
    </CheckboxPrimitive.Root>
  );
}
