/*
 * Fills the place of missing content with a centred picture, title, description and actions.
 * EmptyMessage puts the parts together from plain props and leaves out those that aren't given;
 * the parts are exported too, for layouts it doesn't cover. Each part is a styled element with its
 * own data-slot, takes the element's usual props and merges a caller's className after its own
 * classes.
 */
import type { LucideIcon } from "lucide-react";
import type { ComponentProps, ReactNode } from "react";
import { mergeClasses } from "./classes";

/**
 * Only the title is required.
 */
export interface EmptyMessageProps {
  /**
   * Wins over the picture if both are given.
   */
  icon?: LucideIcon;
  /** In the icon's place: the brand's mark, say. */
  picture?: ReactNode;
  title: string;
  /**
   * An empty text counts as none, and no paragraph is drawn for it.
   */
  description?: string;
  /** There may be something, but it could not be loaded. */
  isFailure?: boolean;
  /** What one can do about it. */
  children?: ReactNode;
}

/** An empty state as most are: a picture, a word or two, and perhaps a button. */
export function EmptyMessage({
  icon: Icon,
  picture,
  title,
  description,
  isFailure = false,
  children,
}: EmptyMessageProps) {
  // A failure gets the alert role, so that assistive technology announces it, and a title in the
  // danger colour. Otherwise both are undefined, which leaves the role off the element altogether.
  return (
    <EmptyState role={isFailure ? "alert" : undefined}>
      {Icon ? (
        <EmptyStateMedia variant="icon">
          <Icon aria-hidden />
        </EmptyStateMedia>
      ) : (
        picture && <EmptyStateMedia>{picture}</EmptyStateMedia>
      )}
      <EmptyStateHeader>
        <EmptyStateTitle className={isFailure ? "text-danger-text" : undefined}>{title}</EmptyStateTitle>
        {description && <EmptyStateDescription>{description}</EmptyStateDescription>}
      </EmptyStateHeader>
      {children && <EmptyStateContent>{children}</EmptyStateContent>}
    </EmptyState>
  );
}

/** Stands where a list has nothing to show, and says what could be there. */
export function EmptyState({ className, ...props }: ComponentProps<"div">) {
  // It grows to fill a flex column and centres its content there; in a parent that isn't a flex
  // container it is only as high as its content and padding.
  return (
    <div
      data-slot="empty-state"
      className={mergeClasses(
        "flex w-full min-w-0 flex-1 flex-col items-center justify-center gap-4 text-balance px-6 py-12 text-center",
        className,
      )}
      {...props}
    />
  );
}

/**
 * Title and description share this narrower column, so that long texts wrap early; the actions lie
 * outside it.
 */
export function EmptyStateHeader({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      data-slot="empty-state-header"
      className={mergeClasses("flex max-w-sm flex-col items-center gap-1", className)}
      {...props}
    />
  );
}

interface EmptyStateMediaProps extends ComponentProps<"div"> {
  /**
   * "icon" is for thin, faint line icons; "default" sets the brand mark's colour and leaves the
   * size to the picture.
   */
  variant?: "default" | "icon";
}

/**
 * An svg without a size class gets size 6. One that brings its own, such as "size-10", is passed
 * over by the selector and keeps it.
 */
export function EmptyStateMedia({ variant = "default", className, ...props }: EmptyStateMediaProps) {
  return (
    <div
      data-slot="empty-state-media"
      data-variant={variant}
      className={mergeClasses(
        "mb-2 flex items-center justify-center",
        variant === "icon"
          ? "text-faint [&_svg:not([class*='size-'])]:size-6 [&_svg]:stroke-[1.5]"
          : "text-brand-mark",
        className,
      )}
      {...props}
    />
  );
}

/**
 * A paragraph, not a heading, so it doesn't enter the page's outline of headings.
 */
export function EmptyStateTitle({ className, ...props }: ComponentProps<"p">) {
  return (
    <p data-slot="empty-state-title" className={mergeClasses("font-medium text-sm", className)} {...props} />
  );
}

export function EmptyStateDescription({ className, ...props }: ComponentProps<"p">) {
  return (
    <p
      data-slot="empty-state-description"
      className={mergeClasses("text-muted text-sm", className)}
      {...props}
    />
  );
}

/**
 * Several buttons stand side by side and wrap onto a new line where the width runs out.
 */
export function EmptyStateContent({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      data-slot="empty-state-content"
      className={mergeClasses("flex flex-wrap items-center justify-center gap-2", className)}
      {...props}
    />
  );
}
