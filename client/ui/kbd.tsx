/*
 * Draws a small key cap, at least as wide as it is high, tinted from the colour of the surrounding
 * text.
 */
import type { ComponentProps } from "react";
import { mergeClasses } from "./classes";

/** A key to press. */
export function Kbd({ className, ...props }: ComponentProps<"kbd">) {
  return (
    <kbd
      data-slot="kbd"
      className={mergeClasses(
        "inline-flex h-5 min-w-5 items-center justify-center gap-1 rounded-sm bg-current/12 px-1 font-medium font-sans text-kbd",
        className,
      )}
      {...props}
    />
  );
}
