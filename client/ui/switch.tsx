/*
 * Draws a Radix switch in two sizes, with state, keyboard and accessibility left to Radix and the
 * looks chosen by the data attributes on the root and the thumb.
 */
import { Switch as SwitchPrimitive } from "radix-ui";
import type { ComponentProps } from "react";
import { smallControlClass } from "./checkbox";
import { mergeClasses } from "./classes";

interface SwitchProps extends ComponentProps<typeof SwitchPrimitive.Root> {
  size?: "default" | "sm";
}

/**
 * The thumb reads the size from the root through `group/switch`, so the two change together. Its
 * travel of its own width less 2px must fit both tracks: with a spacing step of 4px, 42 - 2 × 2 -
 * 20 = 18 = 20 - 2, and for `sm` 24 - 2 × 1 - 12 = 10 = 12 - 2. Whoever changes a width or padding
 * must check that sum again.
 */
export function Switch({ size = "default", className, ...props }: SwitchProps) {
  return (
    <SwitchPrimitive.Root
      data-slot="switch"
      data-size={size}
      className={mergeClasses(
        smallControlClass,
        "group/switch inline-flex shrink-0 items-center rounded-full transition-colors duration-base",
        "data-[size=default]:h-6 data-[size=default]:w-[42px] data-[size=default]:px-0.5",
        "data-[size=sm]:h-3.5 data-[size=sm]:w-6 data-[size=sm]:px-px",
        "data-[state=checked]:bg-primary data-[state=unchecked]:bg-secondary data-[state=unchecked]:hover:bg-secondary-hover",
        "inset-ring-border-control data-[state=unchecked]:inset-ring",
        "disabled:cursor-not-allowed disabled:opacity-50",
        className,
      )}
      {...props}
    >
      <SwitchPrimitive.Thumb
        data-slot="switch-thumb"
        className={mergeClasses(
          "pointer-events-none block rounded-full transition-[translate,scale] duration-base group-active/switch:scale-90",
          "group-data-[size=default]/switch:size-5 group-data-[size=sm]/switch:size-3",
          "data-[state=unchecked]:translate-x-0 data-[state=unchecked]:bg-foreground",
          "data-[state=checked]:translate-x-[calc(100%-2px)] data-[state=checked]:bg-primary-foreground",
          "rtl:data-[state=checked]:-translate-x-[calc(100%-2px)]",
        )}
      />
    </SwitchPrimitive.Root>
  );
}
