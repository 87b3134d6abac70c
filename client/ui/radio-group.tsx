/*
 * Styles the Radix radio group and its items. Radix holds the chosen value, moves between items by
 * arrow keys and sets the data-state that the colours of an item follow.
 */
import { RadioGroup as RadioGroupPrimitive } from "radix-ui";
import type { ComponentProps } from "react";
import { smallControlClass } from "./checkbox";
import { mergeClasses } from "./classes";

export function RadioGroup({ className, ...props }: ComponentProps<typeof RadioGroupPrimitive.Root>) {
  return (
    <RadioGroupPrimitive.Root
      data-slot="radio-group"
      className={mergeClasses("grid gap-2", className)}
      {...props}
    />
  );
}

/**
 * Must stand inside a RadioGroup: it learns from the group's context whether it is chosen, and
 * Radix throws without one.
 */
export function RadioGroupItem({ className, ...props }: ComponentProps<typeof RadioGroupPrimitive.Item>) {
  // The dot needs no condition of its own, as Radix renders the indicator only while the item is
  // checked.
  return (
    <RadioGroupPrimitive.Item
      data-slot="radio-group-item"
      className={mergeClasses(
        smallControlClass,
        "flex size-4 shrink-0 items-center justify-center rounded-full border border-border-control bg-field",
        "transition-colors duration-fast hover:border-faint active:bg-surface-active data-[state=checked]:border-primary data-[state=checked]:bg-primary",
        "aria-invalid:border-destructive disabled:cursor-not-allowed disabled:opacity-50",
        className,
      )}
      {...props}
    >
      <RadioGroupPrimitive.Indicator
        data-slot="radio-group-indicator"
        className="size-2 rounded-full bg-primary-foreground"
      />
    </RadioGroupPrimitive.Item>
  );
}
