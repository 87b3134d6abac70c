/*
 * Lays out a message box with an optional icon, title, description and action, and offers a plain
 * error line for forms. The box has no props for its parts: its grid looks at which children are
 * present, and they look at the siblings before them. An icon must therefore be a direct child and
 * come first.
 */
import type { ComponentProps, ReactNode } from "react";
import { mergeClasses } from "./classes";

/**
 * The columns follow the content: text alone takes one, an icon adds one before it, and from the
 * `sm` width an action adds one after it.
 */
const baseClass = [
  "grid w-full items-start gap-x-3 rounded-xl border border-border-default px-4 py-3 text-start text-sm",
  "grid-cols-[1fr] has-[>svg]:grid-cols-[auto_1fr]",
  "sm:has-data-[slot=alert-action]:grid-cols-[1fr_auto] sm:has-[>svg]:has-data-[slot=alert-action]:grid-cols-[auto_1fr_auto]",
  "[&>svg:not([class*='size-'])]:size-4 [&>svg]:row-span-2 [&>svg]:translate-y-0.5",
];

/**
 * The keys are the allowed variants, so a new look needs only an entry here.
 */
const looks = {
  default: "bg-card text-card-foreground [&>svg]:text-muted",
  destructive: "bg-card text-danger-text",
};

interface AlertLook {
  variant?: keyof typeof looks;
  className?: string;
}

function alertVariants({ variant = "default", className }: AlertLook = {}): string {
  return mergeClasses(baseClass, looks[variant], className);
}

interface AlertProps extends ComponentProps<"div">, AlertLook {}

export function Alert({ variant = "default", className, ...props }: AlertProps) {
  return (
    <div
      role="alert"
      data-slot="alert"
      data-variant={variant}
      className={alertVariants({ variant, className })}
      {...props}
    />
  );
}

export function AlertTitle({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      data-slot="alert-title"
      className={mergeClasses("font-medium [svg~&]:col-start-2", className)}
      {...props}
    />
  );
}

/**
 * The top margin applies only after a title; a description on its own sits level with the icon.
 */
export function AlertDescription({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      data-slot="alert-description"
      className={mergeClasses(
        "text-muted [&_a:not([data-slot])]:underline [&_a]:underline-offset-4 [[data-slot=alert-title]~&]:mt-1 [svg~&]:col-start-2",
        "*:data-[slot=button]:mt-3 *:data-[slot=button]:flex *:data-[slot=button]:w-fit",
        className,
      )}
      {...props}
    />
  );
}

/** What can be done about it: beside the text, or below it where there is little room. */
export function AlertAction({ className, ...props }: ComponentProps<"div">) {
  // From `sm` it is pinned to the first row across two, in column 2, or 3 after an icon.
  return (
    <div
      data-slot="alert-action"
      className={mergeClasses(
        "mt-3 [svg~&]:col-start-2",
        "sm:col-start-2 sm:row-span-2 sm:row-start-1 sm:mt-0 sm:self-center sm:[svg~&]:col-start-3",
        className,
      )}
      {...props}
    />
  );
}

/** The error of a whole form. */
export function FormAlert({ message }: { message: ReactNode }) {
  // An empty message leaves no element behind, so the alert role enters the page together with its
  // text.
  if (!message) return null;
  return (
    <p role="alert" className="message-motion text-danger-text text-sm">
      {message}
    </p>
  );
}
