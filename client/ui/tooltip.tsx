/*
 * Wraps the Radix tooltip so that it opens without delay and shows its content either as a small
 * label with an arrow or as a panel.
 */
import { Tooltip as TooltipPrimitive } from "radix-ui";
import type { ComponentProps } from "react";
import { mergeClasses } from "./classes";

/**
 * Radix would wait before opening if no delay were given, so 0 has to be passed on explicitly.
 */
function TooltipProvider({ delayDuration = 0, ...props }: ComponentProps<typeof TooltipPrimitive.Provider>) {
  return <TooltipPrimitive.Provider data-slot="tooltip-provider" delayDuration={delayDuration} {...props} />;
}

/** Brings its own provider, so that it opens at once wherever it is used. */
export function Tooltip(props: ComponentProps<typeof TooltipPrimitive.Root>) {
  // As the provider isn't shared, a delay for one tooltip can be set on its root without touching
  // others.
  return (
    <TooltipProvider>
      <TooltipPrimitive.Root data-slot="tooltip" {...props} />
    </TooltipProvider>
  );
}

export function TooltipTrigger(props: ComponentProps<typeof TooltipPrimitive.Trigger>) {
  return <TooltipPrimitive.Trigger data-slot="tooltip-trigger" {...props} />;
}

interface TooltipContentProps extends ComponentProps<typeof TooltipPrimitive.Content> {
  /** A panel for what is longer than a few words. */
  isPanel?: boolean;
}

export function TooltipContent({
  sideOffset = 0,
  isPanel = false,
  className,
  children,
  ...props
}: TooltipContentProps) {
  // The portal takes the content out of its place in the page, so that an ancestor with hidden
  // overflow can't clip it. The arrow is a square turned by 45 degrees in the label's own colour,
  // and a panel, which has another ground and a ring, goes without it.
  return (
    <TooltipPrimitive.Portal>
      <TooltipPrimitive.Content
        data-slot="tooltip-content"
        sideOffset={sideOffset}
        className={mergeClasses(
          "panel-motion z-50 origin-(--radix-tooltip-content-transform-origin)",
          isPanel
            ? "rounded-xl bg-popover px-3 py-2 text-popover-foreground text-subtitle shadow-overlay ring-1 ring-border-default"
            : "inline-flex w-fit max-w-80 items-center gap-1.5 rounded-md bg-foreground px-3 py-1.5 text-background text-xs has-data-[slot=kbd]:pe-1.5",
          className,
        )}
        {...props}
      >
        {children}
        {!isPanel && (
          <TooltipPrimitive.Arrow asChild>
            <span className="z-50 block size-2.5 translate-y-[calc(-50%-2px)] rotate-45 rounded-[2px] bg-foreground" />
          </TooltipPrimitive.Arrow>
        )}
      </TooltipPrimitive.Content>
    </TooltipPrimitive.Portal>
  );
}
