import { createLink } from "@tanstack/react-router";
import { ArrowLeft } from "lucide-react";
import type { ComponentProps } from "react";
import { buttonVariants } from "~/client/ui/button";
import { focusRingClass, mergeClasses, rtlMirrorClass } from "~/client/ui/classes";

const linkClass = mergeClasses(
  focusRingClass,
  "rounded-xs font-medium text-primary-hover underline-offset-4 transition-colors hover:text-accent hover:underline",
);

/** A link out of the page's own routes: to another host, or to the terms. */
export function AuthAnchor({ className, children, ...props }: ComponentProps<"a">) {
  return (
    <a className={mergeClasses(linkClass, className)} {...props}>
      {children}
    </a>
  );
}

export const AuthLink = createLink(AuthAnchor);

interface BackAnchorProps extends Omit<ComponentProps<"a">, "children"> {
  label: string;
}

function BackAnchor({ label, className, ...props }: BackAnchorProps) {
  return (
    <a className={mergeClasses(buttonVariants({ variant: "inset", size: "icon-md" }), className)} {...props}>
      <ArrowLeft aria-hidden className={rtlMirrorClass} />
      <span className="sr-only">{label}</span>
    </a>
  );
}

/** Leads back from a card; stands in the corner where the card begins. */
export const AuthBackLink = createLink(BackAnchor);

function ButtonAnchor({ className, children, ...props }: ComponentProps<"a">) {
  return (
    <a
      className={mergeClasses(buttonVariants({ variant: "outline", size: "lg" }), "w-full", className)}
      {...props}
    >
      {children}
    </a>
  );
}

/** A link that stands in a row of buttons. */
export const AuthButtonLink = createLink(ButtonAnchor);
