import { X } from "lucide-react";
import { Dialog as DialogPrimitive } from "radix-ui";
import { type ComponentProps, createContext, type ReactNode, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "./button";
import { mergeClasses } from "./classes";
import { wasSecondPress } from "./stray-presses";

/** The layer that dims and softens what lies behind a dialog. */
export const overlayClass = "fade-motion fixed inset-0 z-50 bg-surface-overlay backdrop-blur-[3px]";

/** A panel in the middle of the window. */
export const centredPanelClass = [
  "panel-motion fixed inset-x-0 top-1/2 z-50 mx-auto flex max-h-dialog w-[calc(100%-2rem)] -translate-y-1/2 flex-col overflow-clip",
  "rounded-2xl bg-surface-raised text-foreground text-sm shadow-overlay outline-none ring-1 ring-border-default",
];

/** What scrolls within a panel. Its title and buttons, which stick to the edges, never hide what has the focus. */
export function PanelScroller({ children }: { children: ReactNode }) {
  return (
    <div className="min-h-0 flex-1 scroll-pt-32 scroll-pb-28 overflow-y-auto overscroll-contain max-sm:scroll-pt-44 max-sm:scroll-pb-36">
      <div className="flex min-h-full flex-col gap-4 p-6">{children}</div>
    </div>
  );
}

/** Content fades out below the title and above the buttons instead of being cut. */
export const stuckToTopClass =
  "sticky top-0 z-10 -mx-6 -mt-6 bg-surface-raised px-6 pt-6 after:pointer-events-none after:absolute after:inset-x-0 after:top-full after:h-4 after:bg-linear-to-b after:from-surface-raised";
export const stuckToBottomClass =
  "sticky bottom-0 z-10 -mx-6 mt-auto -mb-6 bg-surface-raised px-6 pb-6 before:pointer-events-none before:absolute before:inset-x-0 before:bottom-full before:h-4 before:bg-linear-to-t before:from-surface-raised";

export function Dialog(props: ComponentProps<typeof DialogPrimitive.Root>) {
  return <DialogPrimitive.Root {...props} />;
}

export function DialogTrigger(props: ComponentProps<typeof DialogPrimitive.Trigger>) {
  return <DialogPrimitive.Trigger data-slot="dialog-trigger" {...props} />;
}

export function DialogClose(props: ComponentProps<typeof DialogPrimitive.Close>) {
  return <DialogPrimitive.Close data-slot="dialog-close" {...props} />;
}

/**
 * The window's own controls and notices stand above every dialog. Pressing them leaves it open, and so does the second
 * press of two, whose first has opened it or made it smaller.
 */
export function exceptWhatStandsAbove<OutsideEvent extends Event>(leave?: (event: OutsideEvent) => void) {
  return (event: OutsideEvent) => {
    const { target } = event;
    const isAbove =
      target instanceof Element && target.closest("[data-slot=window-controls], [data-sonner-toaster]");
    if (isAbove || wasSecondPress()) event.preventDefault();
    leave?.(event);
  };
}

/** For a dialog that opens by itself: keys that were meant for something else press nothing in it. */
export function focusPanel(opening: Event): void {
  opening.preventDefault();
  if (opening.target instanceof HTMLElement) opening.target.focus();
}

interface DialogContentProps extends ComponentProps<typeof DialogPrimitive.Content> {
  showCloseButton?: boolean;
  /** What lies behind stays readable, for a dialog about a part of it. */
  isClear?: boolean;
}

/** The panel of the dialog that one is in, for what floats over a part of it. */
export const DialogPanelContext = createContext<HTMLElement | null>(null);

/** An empty panel, for what lays itself out from edge to edge. */
export function DialogPanel({
  showCloseButton = true,
  isClear = false,
  onInteractOutside,
  className,
  children,
  ...props
}: DialogContentProps) {
  const [panel, setPanel] = useState<HTMLElement | null>(null);
  return (
    <DialogPrimitive.Portal>
      <DialogPrimitive.Overlay
        data-slot="dialog-overlay"
        className={mergeClasses(overlayClass, isClear && "bg-black/50 backdrop-blur-none")}
      />
      <DialogPrimitive.Content
        ref={setPanel}
        data-slot="dialog-content"
        onInteractOutside={exceptWhatStandsAbove(onInteractOutside)}
        className={mergeClasses(centredPanelClass, "max-w-dialog", className)}
        {...props}
      >
        <DialogPanelContext value={panel}>{children}</DialogPanelContext>
        {showCloseButton && (
          <DialogClose asChild>
            <CloseButton className="absolute end-3 top-4.5 z-20 backdrop-blur-md" />
          </DialogClose>
        )}
      </DialogPrimitive.Content>
    </DialogPrimitive.Portal>
  );
}

/** A panel whose title and buttons stay in view however long it is. */
export function DialogContent({ children, ...props }: DialogContentProps) {
  return (
    <DialogPanel {...props}>
      <PanelScroller>{children}</PanelScroller>
    </DialogPanel>
  );
}

interface TitledDialogProps extends Omit<DialogContentProps, "title"> {
  /** For one that is closed before it leaves the page. */
  open?: boolean;
  title: ReactNode;
  description?: ReactNode;
  onClose: () => void;
}

/** A dialog with its title, open for as long as it is there. */
export function TitledDialog({
  open = true,
  title,
  description,
  onClose,
  children,
  ...props
}: TitledDialogProps) {
  return (
    <Dialog open={open} onOpenChange={(stays) => !stays && onClose()}>
      <DialogContent {...(!description && { "aria-describedby": undefined })} {...props}>
        <DialogHeader>
          <DialogTitle>{title}</DialogTitle>
          {description && <DialogDescription>{description}</DialogDescription>}
        </DialogHeader>
        {children}
      </DialogContent>
    </Dialog>
  );
}

/** The cross in the corner of a panel. */
export function CloseButton({ className, ...props }: ComponentProps<"button">) {
  const { t } = useTranslation("common");
  return (
    <Button variant="ghost" size="icon-sm" className={mergeClasses("text-muted", className)} {...props}>
      <X aria-hidden />
      <span className="sr-only">{t("common.close")}</span>
    </Button>
  );
}

export function DialogHeader({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      data-slot="dialog-header"
      className={mergeClasses(stuckToTopClass, "flex flex-col gap-1 pe-12", className)}
      {...props}
    />
  );
}

export function DialogTitle({ className, ...props }: ComponentProps<typeof DialogPrimitive.Title>) {
  return (
    <DialogPrimitive.Title
      data-slot="dialog-title"
      className={mergeClasses("font-brand font-medium text-panel-title", className)}
      {...props}
    />
  );
}

export function DialogDescription({
  className,
  ...props
}: ComponentProps<typeof DialogPrimitive.Description>) {
  return (
    <DialogPrimitive.Description
      data-slot="dialog-description"
      className={mergeClasses("text-muted text-sm", className)}
      {...props}
    />
  );
}

export function DialogFooter({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      data-slot="dialog-footer"
      className={mergeClasses(
        stuckToBottomClass,
        "flex flex-wrap-reverse gap-2 pt-2 sm:flex-nowrap sm:justify-end",
        // On a phone they share the line, and those without room on it have one above.
        "max-sm:[&>:is(a,button)]:flex-1",
        className,
      )}
      {...props}
    />
  );
}
