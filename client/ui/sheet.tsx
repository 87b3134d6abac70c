/*
 * Builds a dialog at an edge of the window out of Radix's dialog and the pieces that the app's own
 * dialog shares. Sheet holds the open state, and SheetContent draws the overlay and the panel in a
 * portal. The panel's children scroll inside PanelScroller, where header and footer stick to its
 * top and bottom, so both belong among those children.
 */
import { Dialog as DialogPrimitive } from "radix-ui";
import type { ComponentProps } from "react";
import { mergeClasses } from "./classes";
import {
  CloseButton,
  exceptWhatStandsAbove,
  overlayClass,
  PanelScroller,
  stuckToBottomClass,
  stuckToTopClass,
} from "./dialog";

export function Sheet(props: ComponentProps<typeof DialogPrimitive.Root>) {
  return <DialogPrimitive.Root data-slot="sheet" {...props} />;
}

/**
 * Top and bottom are as high as their content, left and right take the full height and a fixed
 * width with an upper limit. The sides are physical, so "left" stays left in a right-to-left
 * language too.
 */
const sides = {
  top: "inset-x-0 top-0 h-auto border-b",
  bottom: "inset-x-0 bottom-0 h-auto rounded-t-2xl border-t",
  left: "inset-y-0 left-0 h-full w-sidebar max-w-dialog-default border-r",
  right: "inset-y-0 right-0 h-full w-sidebar max-w-dialog-default border-l",
};

interface SheetContentProps extends ComponentProps<typeof DialogPrimitive.Content> {
  side?: keyof typeof sides;
  showCloseButton?: boolean;
}

/** A dialog that slides in from an edge of the window. Its title and buttons stay in view. */
export function SheetContent({
  side = "right",
  showCloseButton = true,
  onInteractOutside,
  className,
  children,
  ...props
}: SheetContentProps) {
  // onInteractOutside is taken out of the props because they are spread last: left among them, it
  // would replace the wrapped handler. The close button comes after the scroller, not in it, so it
  // stays in place while the content moves.
  return (
    <DialogPrimitive.Portal data-slot="sheet-portal">
      <DialogPrimitive.Overlay data-slot="sheet-overlay" className={overlayClass} />
      <DialogPrimitive.Content
        data-slot="sheet-content"
        data-side={side}
        onInteractOutside={exceptWhatStandsAbove(onInteractOutside)}
        className={mergeClasses(
          "sheet-motion fixed z-50 flex max-h-dvh flex-col overflow-clip border-border-default bg-surface-raised",
          "text-foreground text-sm shadow-overlay outline-none",
          sides[side],
          className,
        )}
        {...props}
      >
        <PanelScroller>{children}</PanelScroller>
        {showCloseButton && (
          <DialogPrimitive.Close asChild>
            <CloseButton data-slot="sheet-close" className="absolute end-3 top-4.5 z-20" />
          </DialogPrimitive.Close>
        )}
      </DialogPrimitive.Content>
    </DialogPrimitive.Portal>
  );
}

/**
 * The wide padding at the end keeps a long title out from under the close button, which floats
 * over that corner.
 */
export function SheetHeader({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      data-slot="sheet-header"
      className={mergeClasses(stuckToTopClass, "flex flex-col gap-1 pe-12", className)}
      {...props}
    />
  );
}

export function SheetFooter({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      data-slot="sheet-footer"
      className={mergeClasses(stuckToBottomClass, "flex flex-col gap-2 pt-2", className)}
      {...props}
    />
  );
}

/**
 * Radix names the dialog for screen readers by this title, so a sheet needs one even where its
 * content seems to speak for itself.
 */
export function SheetTitle({ className, ...props }: ComponentProps<typeof DialogPrimitive.Title>) {
  return (
    <DialogPrimitive.Title
      data-slot="sheet-title"
      className={mergeClasses("font-brand font-medium text-panel-title", className)}
      {...props}
    />
  );
}

/**
 * Radix ties this text to the dialog as its accessible description.
 */
export function SheetDescription({
  className,
  ...props
}: ComponentProps<typeof DialogPrimitive.Description>) {
  return (
    <DialogPrimitive.Description
      data-slot="sheet-description"
      className={mergeClasses("text-muted text-sm", className)}
      {...props}
    />
  );
}
