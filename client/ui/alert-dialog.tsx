/*
 * Dresses the Radix alert dialog in the app's classes, for questions that must be answered before
 * going on. The content part brings its own portal, overlay and scroller, so a caller nests only
 * header, footer and their parts in it. The size set on the content reaches those parts through
 * CSS alone: they read its `data-size` by the group name "alert-dialog-content". Radix handles
 * focus, closing and the links between title, description and dialog.
 */
import { AlertDialog as AlertDialogPrimitive } from "radix-ui";
import type { ComponentProps } from "react";
import { Button, type ButtonProps } from "./button";
import { mergeClasses } from "./classes";
import { centredPanelClass, overlayClass, PanelScroller, stuckToBottomClass } from "./dialog";

export function AlertDialog(props: ComponentProps<typeof AlertDialogPrimitive.Root>) {
  return <AlertDialogPrimitive.Root data-slot="alert-dialog" {...props} />;
}

export function AlertDialogTrigger(props: ComponentProps<typeof AlertDialogPrimitive.Trigger>) {
  return <AlertDialogPrimitive.Trigger data-slot="alert-dialog-trigger" {...props} />;
}

function AlertDialogPortal(props: ComponentProps<typeof AlertDialogPrimitive.Portal>) {
  return <AlertDialogPrimitive.Portal data-slot="alert-dialog-portal" {...props} />;
}

function AlertDialogOverlay({ className, ...props }: ComponentProps<typeof AlertDialogPrimitive.Overlay>) {
  return (
    <AlertDialogPrimitive.Overlay
      data-slot="alert-dialog-overlay"
      className={mergeClasses(overlayClass, className)}
      {...props}
    />
  );
}

/**
 * "sm" narrows the panel, keeps the header centred on wide screens too and gives the footer two
 * equal columns.
 */
interface AlertDialogContentProps extends ComponentProps<typeof AlertDialogPrimitive.Content> {
  size?: "default" | "sm";
}

/**
 * The group class and `data-size` belong together: header, media, title, description and footer
 * select on both, so renaming either here would silently undo their layout.
 */
export function AlertDialogContent({
  size = "default",
  className,
  children,
  ...props
}: AlertDialogContentProps) {
  return (
    <AlertDialogPortal>
      <AlertDialogOverlay />
      <AlertDialogPrimitive.Content
        data-slot="alert-dialog-content"
        data-size={size}
        className={mergeClasses(
          centredPanelClass,
          "group/alert-dialog-content",
          size === "sm" ? "max-w-dialog-sm" : "max-w-dialog-default",
          className,
        )}
        {...props}
      >
        <PanelScroller>{children}</PanelScroller>
      </AlertDialogPrimitive.Content>
    </AlertDialogPortal>
  );
}

/**
 * Centred on narrow screens. From the `sm` width a default-size dialog aligns its text to the
 * start, and gains a column for the picture only if an AlertDialogMedia is inside.
 */
export function AlertDialogHeader({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      data-slot="alert-dialog-header"
      className={mergeClasses(
        "grid place-items-center gap-1.5 text-center",
        "sm:group-data-[size=default]/alert-dialog-content:place-items-start sm:group-data-[size=default]/alert-dialog-content:text-start",
        "sm:group-data-[size=default]/alert-dialog-content:has-data-[slot=alert-dialog-media]:grid-cols-[auto_1fr] sm:group-data-[size=default]/alert-dialog-content:gap-x-4",
        className,
      )}
      {...props}
    />
  );
}

/**
 * Spans two rows, so that title and description can stand beside it. An icon gets size 6 unless it
 * carries a `size-` class of its own.
 */
export function AlertDialogMedia({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      data-slot="alert-dialog-media"
      className={mergeClasses(
        "mb-1.5 inline-flex size-10 items-center justify-center rounded-lg bg-secondary [&>svg:not([class*='size-'])]:size-6",
        "sm:group-data-[size=default]/alert-dialog-content:row-span-2",
        className,
      )}
      {...props}
    />
  );
}

/**
 * The `~` matches only siblings that come later, so the media must be written before the title and
 * description for them to move to the second column.
 */
const besideMediaClass =
  "sm:group-data-[size=default]/alert-dialog-content:[[data-slot=alert-dialog-media]~&]:col-start-2";

export function AlertDialogTitle({ className, ...props }: ComponentProps<typeof AlertDialogPrimitive.Title>) {
  return (
    <AlertDialogPrimitive.Title
      data-slot="alert-dialog-title"
      className={mergeClasses("font-medium text-base", besideMediaClass, className)}
      {...props}
    />
  );
}

/**
 * Radix ties this text to the dialog as its accessible description, which a screen reader reads
 * along with the title.
 */
export function AlertDialogDescription({
  className,
  ...props
}: ComponentProps<typeof AlertDialogPrimitive.Description>) {
  return (
    <AlertDialogPrimitive.Description
      data-slot="alert-dialog-description"
      className={mergeClasses(
        "text-balance text-muted text-sm [&_a]:underline [&_a]:underline-offset-4",
        besideMediaClass,
        className,
      )}
      {...props}
    />
  );
}

/**
 * Wrapping in reverse puts the buttons that don't fit the first line above it, so the last one
 * written, usually the action, ends on top.
 */
export function AlertDialogFooter({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      data-slot="alert-dialog-footer"
      className={mergeClasses(
        stuckToBottomClass,
        "flex flex-wrap-reverse gap-2 pt-2 max-sm:*:flex-1 sm:flex-nowrap sm:justify-end",
        "group-data-[size=sm]/alert-dialog-content:grid group-data-[size=sm]/alert-dialog-content:grid-cols-[1fr_1fr]",
        className,
      )}
      {...props}
    />
  );
}

type ButtonLook = Pick<ButtonProps, "variant" | "size">;

/**
 * Radix closes the dialog on a click unless the click handler calls `preventDefault`, which an
 * action needs if the dialog is to stay open while it works. `asChild` lets Button lend its look
 * to the Radix part instead of nesting two buttons.
 */
export function AlertDialogAction({
  variant = "default",
  size = "default",
  className,
  ...props
}: ComponentProps<typeof AlertDialogPrimitive.Action> & ButtonLook) {
  return (
    <Button asChild variant={variant} size={size} className={className}>
      <AlertDialogPrimitive.Action data-slot="alert-dialog-action" {...props} />
    </Button>
  );
}

/**
 * Radix gives this button the focus when the dialog opens, so a hasty Enter cancels rather than
 * confirms.
 */
export function AlertDialogCancel({
  variant = "outline",
  size = "default",
  className,
  ...props
}: ComponentProps<typeof AlertDialogPrimitive.Cancel> & ButtonLook) {
  return (
    <Button asChild variant={variant} size={size} className={className}>
      <AlertDialogPrimitive.Cancel data-slot="alert-dialog-cancel" {...props} />
    </Button>
  );
}
