/*
 * Renders a short label as a pill in one of six looks. `Badge` writes the look to `data-variant`
 * and has `badgeVariants` put the classes together: shared ones first, then the look, then the
 * caller's.
 */
import type { ComponentProps } from "react";
import { focusRingClass, mergeClasses } from "./classes";

/**
 * The transparent border holds its place, so looks with a visible border are no larger than those
 * without. An icon marked `inline-start` or `inline-end` cuts the padding on its side from 2 to
 * 1.5.
 */
const baseClass = [
  focusRingClass,
  "inline-flex h-5 w-fit shrink-0 items-center justify-center gap-1 overflow-x-clip rounded-full border border-transparent px-2",
  "whitespace-nowrap font-medium text-badge transition-colors duration-fast",
  "has-data-[icon=inline-end]:pe-1.5 has-data-[icon=inline-start]:ps-1.5",
  "aria-invalid:border-destructive [&>svg]:pointer-events-none [&>svg]:size-3",
];

const looks = {
  default: "bg-primary text-primary-foreground [a&]:hover:bg-primary/80",
  secondary: "border-border-subtle bg-surface-inset text-muted [a&]:hover:bg-surface-hover",
  destructive: "bg-destructive/20 text-danger-text [a&]:hover:bg-destructive/30",
  outline: "border-border text-foreground [a&]:hover:bg-surface-hover",
  ghost: "text-foreground hover:bg-secondary",
  link: "text-primary-hover underline-offset-4 hover:underline",
};

interface BadgeLook {
  variant?: keyof typeof looks;
  className?: string;
}

/**
 * The order matters, as the later of two conflicting classes stays: `secondary` replaces
 * `border-transparent` with its own colour.
 */
function badgeVariants({ variant = "default", className }: BadgeLook = {}): string {
  return mergeClasses(baseClass, looks[variant], className);
}

interface BadgeProps extends ComponentProps<"span">, BadgeLook {}

export function Badge({ variant = "default", className, ...props }: BadgeProps) {
  return (
    <span
      data-slot="badge"
      data-variant={variant}
      className={badgeVariants({ variant, className })}
      {...props}
    />
  );
}
