import { X } from "lucide-react";
import { Dialog as DialogPrimitive } from "radix-ui";
import type { ComponentProps } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "./button";
import { mergeClasses } from "./classes";

/** The layer that dims and softens what lies behind a dialog. */
export const overlayClass = "fade-motion fixed inset-0 z-50 bg-surface-overlay backdrop-blur-[3px]";

/** A panel in the middle of the window. */
export const centredPanelClass = [
  "panel-motion fixed inset-x-0 top-1/2 z-50 mx-auto w-[calc(100%-2rem)] -translate-y-1/2",
  "rounded-2xl bg-popover text-popover-foreground text-sm shadow-overlay ring-1 ring-border-default outline-none",
];

export function Dialog(props: ComponentProps<typeof DialogPrimitive.Root>) {
  return <DialogPrimitive.Root {...props} />;
}

export function DialogTrigger(props: ComponentProps<typeof DialogPrimitive.Trigger>) {
  return <DialogPrimitive.Trigger data-slot="dialog-trigger" {...props} />;
}

export function DialogClose(props: ComponentProps<typeof DialogPrimitive.Close>) {
  return <DialogPrimitive.Close data-slot="dialog-close" {...props} />;
}

interface DialogContentProps extends ComponentProps<typeof DialogPrimitive.Content> {
  showCloseButton?: boolean;
}

/** The window's own controls stand above every dialog. Pressing them leaves it open. */
export function exceptWindowControls<OutsideEvent extends Event>(leave?: (event: OutsideEvent) => void) {
  return (event: OutsideEvent) => {
    const { target } = event;
    if (target instanceof Element && target.closest("[data-slot=window-controls]")) event.preventDefault();
    leave?.(event);
  };
}

export function DialogContent({
  showCloseButton = true,
  onInteractOutside,
  className,
  children,
  ...props
}: DialogContentProps) {
  return (
    <DialogPrimitive.Portal>
      <DialogPrimitive.Overlay data-slot="dialog-overlay" className={overlayClass} />
      <DialogPrimitive.Content
        data-slot="dialog-content"
        onInteractOutside={exceptWindowControls(onInteractOutside)}
        className={mergeClasses(
          centredPanelClass,
          "grid max-h-dialog max-w-dialog gap-4 overflow-y-auto overscroll-contain p-6",
          className,
        )}
        {...props}
      >
        {children}
        {showCloseButton && (
          <DialogClose asChild>
            <CloseButton className="absolute end-2 top-2" />
          </DialogClose>
        )}
      </DialogPrimitive.Content>
    </DialogPrimitive.Portal>
  );
}

/** The cross in the corner of a panel. */
export function CloseButton({ className, ...props }: ComponentProps<"button">) {
  const { t } = useTranslation("common");
  return (
    <Button
      type="button"
      variant="ghost"
      size="icon-sm"
      className={mergeClasses("text-muted", className)}
      {...props}
    >
      <X aria-hidden />
      <span className="sr-only">{t("common.close")}</span>
    </Button>
  );
}

export function DialogHeader({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      data-slot="dialog-header"
      className={mergeClasses("flex flex-col gap-1.5 pe-8", className)}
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
      className={mergeClasses("flex flex-col-reverse gap-2 pt-2 sm:flex-row sm:justify-end", className)}
      {...props}
    />
  );
}
