/*
 * Builds a card from parts that share one measure, the CSS variable `--card-spacing`. `Card` sets
 * it and uses it for the padding above and below; header, content and footer read it for their
 * sides, so they need a `Card` around them. The header is a grid that makes room for an action
 * when it holds one.
 */
import type { ComponentProps } from "react";
import { mergeClasses } from "./classes";

interface CardProps extends ComponentProps<"div"> {
  size?: "default" | "sm";
}

/**
 * With `sm` the spacing drops from 4 units to 3 for all parts at once. An image as first or last
 * child removes the padding on its side and so reaches the edge, where `overflow-hidden` cuts it
 * to the round corners.
 */
export function Card({ size = "default", className, ...props }: CardProps) {
  return (
    <div
      data-slot="card"
      data-size={size}
      className={mergeClasses(
        "group/card flex flex-col gap-3 overflow-hidden rounded-2xl bg-card py-(--card-spacing)",
        "text-card-foreground text-sm shadow-raised ring-1 ring-border-default",
        "[--card-spacing:--spacing(4)] data-[size=sm]:[--card-spacing:--spacing(3)]",
        "has-[>img:first-child]:pt-0 has-[>img:last-child]:pb-0",
        className,
      )}
      {...props}
    />
  );
}

/**
 * The second column exists only while a `card-action` slot is inside. A caller who adds `border-b`
 * also gets padding above that line.
 */
export function CardHeader({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      data-slot="card-header"
      className={mergeClasses(
        "grid auto-rows-min items-start gap-1 px-(--card-spacing) has-data-[slot=card-action]:grid-cols-[1fr_auto]",
        "has-data-[slot=card-description]:grid-rows-[auto_auto] [.border-b]:pb-(--card-spacing)",
        className,
      )}
      {...props}
    />
  );
}

export function CardTitle({ className, ...props }: ComponentProps<"div">) {
  return <div data-slot="card-title" className={mergeClasses("font-medium text-sm", className)} {...props} />;
}

export function CardDescription({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      data-slot="card-description"
      className={mergeClasses("text-muted text-subtitle", className)}
      {...props}
    />
  );
}

/** Stands at the end of the header, beside title and description. */
export function CardAction({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      data-slot="card-action"
      className={mergeClasses(
        "-me-1.5 -mt-1.5 col-start-2 row-span-2 row-start-1 self-start justify-self-end",
        className,
      )}
      {...props}
    />
  );
}

/**
 * Sets the sides only; the distance to the other parts comes from the card's gap.
 */
export function CardContent({ className, ...props }: ComponentProps<"div">) {
  return (
    <div data-slot="card-content" className={mergeClasses("px-(--card-spacing)", className)} {...props} />
  );
}

/** What can be done, the filled button first. */
export function CardFooter({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      data-slot="card-footer"
      className={mergeClasses("flex flex-wrap items-center gap-1.5 px-(--card-spacing)", className)}
      {...props}
    />
  );
}
