/*
 * Draws Radix's slider with as many thumbs as it has values, so that one component serves for a
 * single value and for a range. Radix moves the thumbs and reports changes through the props that
 * are passed on. The accessible name is taken out of those props and put on the thumbs, since they
 * are what takes focus and has the slider role.
 */
import { Slider as SliderPrimitive } from "radix-ui";
import type { ComponentProps } from "react";
import { focusRingClass, mergeClasses } from "./classes";

/** One thumb for each value; with no values given, one for either end. */
export function Slider({
  value,
  defaultValue,
  min = 0,
  max = 100,
  className,
  "aria-label": label,
  "aria-labelledby": labelledBy,
  ...props
}: ComponentProps<typeof SliderPrimitive.Root>) {
  // Serves to count the thumbs and as the starting value. A value of [30] gives one thumb; with
  // neither prop set, [0, 100] gives two, at the ends of the track.
  const values = value ?? defaultValue ?? [min, max];
  // Without a value, Radix gets the same list that the thumbs are drawn from. Left to its own
  // default it would start with a single value, and the second thumb would have none.
  return (
    <SliderPrimitive.Root
      data-slot="slider"
      value={value}
      defaultValue={value ? undefined : values}
      min={min}
      max={max}
      className={mergeClasses(
        "relative flex w-full touch-none select-none items-center data-disabled:opacity-50",
        "data-[orientation=vertical]:h-full data-[orientation=vertical]:min-h-40 data-[orientation=vertical]:w-auto",
        "data-[orientation=vertical]:flex-col",
        className,
      )}
      {...props}
    >
      <SliderPrimitive.Track
        data-slot="slider-track"
        className={mergeClasses(
          "relative grow overflow-hidden rounded-full bg-border-strong",
          "data-[orientation=horizontal]:h-1 data-[orientation=vertical]:h-full data-[orientation=horizontal]:w-full data-[orientation=vertical]:w-1",
        )}
      >
        <SliderPrimitive.Range
          data-slot="slider-range"
          className="absolute bg-primary data-[orientation=horizontal]:h-full data-[orientation=vertical]:w-full"
        />
      </SliderPrimitive.Track>
      {values.map((_, index) => (
        <SliderPrimitive.Thumb
          // biome-ignore lint/suspicious/noArrayIndexKey: a thumb is its place in the list
          key={index}
          data-slot="slider-thumb"
          aria-label={label}
          aria-labelledby={labelledBy}
          className={mergeClasses(
            focusRingClass,
            "relative block size-4 shrink-0 rounded-full border-2 border-primary bg-surface-app shadow-xs after:absolute after:-inset-2",
            "transition-shadow duration-fast hover:ring-4 hover:ring-primary/20 active:ring-6 active:ring-primary/20",
          )}
        />
      ))}
    </SliderPrimitive.Root>
  );
}
