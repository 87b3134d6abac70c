import { Slot } from "radix-ui";
import type { ComponentProps, MouseEvent } from "react";
import { focusRingClass, mergeClasses } from "./classes";
import { Spinner } from "./spinner";

const quietClass = [
  "hover:bg-surface-hover active:bg-surface-active",
  "aria-pressed:bg-surface-elevated aria-pressed:text-foreground",
];

const baseClass = [
  focusRingClass,
  "inline-flex shrink-0 select-none items-center justify-center gap-2 rounded-lg border border-transparent",
  "whitespace-nowrap font-medium text-sm transition-colors duration-fast",
  "disabled:pointer-events-none disabled:opacity-50",
  "aria-disabled:not-aria-busy:pointer-events-none aria-disabled:not-aria-busy:opacity-50",
  // The spinner stands in the place of the icons.
  "aria-busy:cursor-progress aria-busy:[&>svg:not([data-slot=spinner])]:hidden",
  "[&_svg:not([class*='size-'])]:size-4 [&_svg]:pointer-events-none [&_svg]:shrink-0",
];

const looks = {
  default:
    "bg-primary-solid text-primary-foreground shadow-solid hover:bg-primary-solid-hover active:bg-primary-press active:shadow-none",
  destructive: "bg-danger text-danger-foreground hover:bg-danger-hover active:bg-danger-press",
  "destructive-tinted": "bg-danger/12 text-danger-text hover:bg-danger/20 active:bg-danger/30",
  outline: ["border-border-default text-foreground", quietClass],
  secondary: "bg-secondary text-secondary-foreground hover:bg-secondary-hover active:bg-secondary-press",
  inset: ["border-border-default bg-surface-inset text-muted hover:text-foreground", quietClass],
  ghost: ["text-foreground", quietClass],
  link: "text-primary-hover underline-offset-4 hover:text-accent hover:underline active:text-foreground",
};

const sizes = {
  default: "h-control-h px-4 has-data-[icon=inline-end]:pe-3 has-data-[icon=inline-start]:ps-3",
  sm: "h-8.5 px-3.5 text-subtitle has-data-[icon=inline-end]:pe-2.5 has-data-[icon=inline-start]:ps-2.5",
  lg: "h-input-h px-6 has-data-[icon=inline-end]:pe-5 has-data-[icon=inline-start]:ps-5",
  icon: "size-10 p-0 [&_svg:not([class*='size-'])]:size-5",
  "icon-sm": "size-8 p-0 [&_svg:not([class*='size-'])]:size-4.25",
  "icon-md": "size-9 p-0 [&_svg:not([class*='size-'])]:size-4.5",
  "icon-lg": "size-12 p-0 [&_svg:not([class*='size-'])]:size-5.5",
};

export type ButtonVariant = keyof typeof looks;
type ButtonSize = keyof typeof sizes;

interface ButtonLook {
  variant?: ButtonVariant;
  size?: ButtonSize;
  className?: string;
}

/** The classes of a button, also for what only looks like one. */
export function buttonVariants({
  variant = "default",
  size = "default",
  className,
}: ButtonLook = {}): string {
  return mergeClasses(baseClass, looks[variant], sizes[size], className);
}

export interface ButtonProps extends ComponentProps<"button">, ButtonLook {
  /** Gives the look to the single child element (a link, say) instead of a button. */
  asChild?: boolean;
  /** What the button began isn't over yet. */
  busy?: boolean;
}

/**
 * Only a button of the type "submit" sends its form. One that is busy or `aria-disabled` keeps the keyboard's focus,
 * but does nothing: a press sends no form, and neither does the Enter key in one of its fields.
 */
export function Button({
  variant = "default",
  size = "default",
  asChild,
  busy = false,
  type = "button",
  className,
  onClick,
  children,
  ...props
}: ButtonProps) {
  const Element = asChild ? Slot.Root : "button";
  const isBlocked = busy || props["aria-disabled"] === true;
  return (
    <Element
      // A child has its own, and an absent one would take that away.
      {...(asChild ? {} : { type })}
      data-slot="button"
      data-variant={variant}
      data-size={size}
      className={buttonVariants({ variant, size, className })}
      {...props}
      aria-busy={busy || undefined}
      aria-disabled={isBlocked || undefined}
      onClick={isBlocked ? ignorePress : onClick}
    >
      {busy && <Spinner />}
      <Slot.Slottable>{children}</Slot.Slottable>
    </Element>
  );
}

const ignorePress = (event: MouseEvent) => event.preventDefault();
