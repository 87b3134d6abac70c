/*
 * Turns a fraction into a whole percentage, which goes to Radix for assistive technology and, as
 * its remainder, to a CSS variable that shifts the indicator. An unknown value makes the whole bar
 * pulse instead.
 */
import { Progress } from "radix-ui";
import { mergeClasses } from "./classes";
import type {} from "./css-variables";

const tones = { primary: "bg-primary", quiet: "bg-muted", success: "bg-feed-status-done" };

interface ProgressBarProps {
  /** From 0 to 1. Left out while nobody knows how far it is. */
  value?: number;
  label: string;
  tone?: keyof typeof tones;
  className?: string;
}

export function ProgressBar({ value, label, tone = "primary", className }: ProgressBarProps) {
  // 1.7 is held to 1 and gives 100; 0.333 gives 33. Radix reads null as indeterminate, which 0 is
  // not.
  const percent = value === undefined ? null : Math.round(Math.min(Math.max(value, 0), 1) * 100);
  // How far the full-width indicator is pushed back towards the start: at 33 percent it is 67,
  // leaving about a third in view. For null it is 0, so the bar is full.
  const missing = 100 - (percent ?? 100);
  return (
    <Progress.Root
      data-slot="progress"
      value={percent}
      aria-label={label}
      className={mergeClasses(
        "relative h-1 w-full overflow-hidden rounded-full bg-border-default",
        className,
      )}
    >
      <Progress.Indicator
        data-slot="progress-indicator"
        style={{ "--missing": `${missing}%` }}
        className={mergeClasses(
          "size-full -translate-x-(--missing) rounded-full transition-transform duration-slow rtl:translate-x-(--missing)",
          tones[tone],
          percent === null && "animate-pulse opacity-40",
        )}
      />
    </Progress.Root>
  );
}
