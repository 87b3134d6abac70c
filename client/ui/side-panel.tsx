import { Dialog as DialogPrimitive } from "radix-ui";
import { type ComponentProps, use } from "react";
import { mergeClasses } from "./classes";
import { DialogPanelContext, exceptWhatStandsAbove, PanelScroller } from "./dialog";

/**
 * The content of a dialog about one thing in the dialog below it. It floats over that one's end, so that the thing stays
 * in view, and fills it on a phone.
 */
export function SidePanelContent({
  onInteractOutside,
  className,
  children,
  ...props
}: ComponentProps<typeof DialogPrimitive.Content>) {
  return (
    <DialogPrimitive.Portal container={use(DialogPanelContext)}>
      <DialogPrimitive.Overlay
        data-slot="dialog-overlay"
        className="fade-motion absolute inset-0 z-20 bg-surface-overlay"
      />
      <DialogPrimitive.Content
        data-slot="side-panel"
        onInteractOutside={exceptWhatStandsAbove(onInteractOutside)}
        className={mergeClasses(
          "sheet-motion absolute inset-0 z-20 flex flex-col overflow-clip bg-surface-raised text-foreground text-sm outline-none",
          "[--sheet-x:2.5rem] rtl:[--sheet-x:-2.5rem]",
          "md:inset-y-2 md:start-auto md:end-2 md:w-118 md:rounded-lg md:shadow-overlay md:ring-1 md:ring-border-default",
          className,
        )}
        {...props}
      >
        <PanelScroller>{children}</PanelScroller>
      </DialogPrimitive.Content>
    </DialogPrimitive.Portal>
  );
}
