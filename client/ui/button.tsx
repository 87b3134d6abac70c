import { Slot } from "radix-ui";
import type { ComponentProps } from "react";
import type { VariantProps } from "tailwind-variants/lite";
import { focusRingClass, mergeClasses, variants } from "./classes";

/** A toggle that is on. */
const pressedClass = "aria-pressed:bg-surface-elevated aria-pressed:text-foreground";

export const buttonVariants = variants({
  base: [
    focusRingClass,
    "inline-flex shrink-0 select-none items-center justify-center gap-2 rounded-lg border border-transparent",
    "whitespace-nowrap font-medium text-sm transition-colors duration-fast",
    "disabled:pointer-events-none disabled:opacity-50 aria-disabled:pointer-events-none aria-disabled:opacity-50",
    "[&_svg:not([class*='size-'])]:size-4 [&_svg]:pointer-events-none [&_svg]:shrink-0",
  ],
  variants: {
    variant: {
      default: "bg-primary-solid text-primary-foreground shadow-solid hover:bg-primary-solid-hover",
      destructive: "bg-danger text-danger-foreground hover:bg-danger-hover",
      "destructive-tinted": "bg-danger/12 text-danger-text hover:bg-danger/20",
      outline: ["border-border-default text-foreground hover:bg-surface-hover", pressedClass],
      secondary: "bg-surface-elevated text-foreground hover:bg-surface-active",
      inset: [
        "border-border-default bg-surface-inset text-muted hover:bg-surface-hover hover:text-foreground",
        pressedClass,
      ],
      ghost: ["text-foreground hover:bg-surface-hover", pressedClass],
      link: "text-primary-hover underline-offset-4 hover:text-accent hover:underline",
    },
    size: {
      default: "h-control-h px-4 has-data-[icon=inline-end]:pe-3 has-data-[icon=inline-start]:ps-3",
      sm: "h-8.5 px-3.5 text-subtitle has-data-[icon=inline-end]:pe-2.5 has-data-[icon=inline-start]:ps-2.5",
      lg: "h-input-h px-6 has-data-[icon=inline-end]:pe-5 has-data-[icon=inline-start]:ps-5",
      icon: "size-10 p-0",
      "icon-sm": "size-8 p-0",
      "icon-md": "size-9 p-0",
      "icon-lg": "size-12 p-0",
    },
  },
  defaultVariants: { variant: "default", size: "default" },
});

type ButtonVariants = VariantProps<typeof buttonVariants>;
export type ButtonVariant = NonNullable<ButtonVariants["variant"]>;
export type ButtonSize = NonNullable<ButtonVariants["size"]>;

export interface ButtonProps extends ComponentProps<"button"> {
  variant?: ButtonVariant;
  size?: ButtonSize;
  /** Gives the look to the single child element (a link, say) instead of a button. */
  asChild?: boolean;
}

export function Button({ variant = "default", size = "default", asChild, className, ...props }: ButtonProps) {
  const Element = asChild ? Slot.Root : "button";
  return (
    <Element
      data-slot="button"
      data-variant={variant}
      data-size={size}
      className={mergeClasses(buttonVariants({ variant, size }), className)}
      {...props}
    />
  );
}
