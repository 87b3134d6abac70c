import { ScrollArea as ScrollAreaPrimitive } from "radix-ui";
import type { ComponentProps, Ref, UIEventHandler } from "react";
import { focusRingInsideClass, mergeClasses } from "./classes";

interface ScrollAreaProps extends Omit<ComponentProps<typeof ScrollAreaPrimitive.Root>, "onScroll"> {
  viewportRef?: Ref<HTMLDivElement>;
  onScroll?: UIEventHandler<HTMLDivElement>;
  viewportClassName?: string;
  scrollbarClassName?: string;
}

export function ScrollArea({
  viewportRef,
  onScroll,
  viewportClassName,
  scrollbarClassName,
  className,
  children,
  "aria-label": label,
  ...props
}: ScrollAreaProps) {
  return (
    <ScrollAreaPrimitive.Root
      data-slot="scroll-area"
      className={mergeClasses("relative", className)}
      {...props}
    >
      <ScrollAreaPrimitive.Viewport
        ref={viewportRef}
        onScroll={onScroll}
        data-slot="scroll-area-viewport"
        role={label ? "region" : undefined}
        aria-label={label}
        // Without a name it is no stop of its own: one gets there by what is in it.
        tabIndex={label ? 0 : -1}
        className={mergeClasses(
          focusRingInsideClass,
          "size-full overscroll-contain rounded-[inherit]",
          // The content is as wide as the area, so that long lines wrap or are cut short instead of running out of it.
          "*:block!",
          viewportClassName,
        )}
      >
        {children}
      </ScrollAreaPrimitive.Viewport>
      <ScrollAreaPrimitive.Scrollbar
        data-slot="scroll-area-scrollbar"
        data-orientation="vertical"
        orientation="vertical"
        className={mergeClasses("flex h-full w-2.5 touch-none select-none p-px", scrollbarClassName)}
      >
        <ScrollAreaPrimitive.Thumb
          data-slot="scroll-area-thumb"
          className="relative flex-1 rounded-full bg-border-strong"
        />
      </ScrollAreaPrimitive.Scrollbar>
      <ScrollAreaPrimitive.Corner />
    </ScrollAreaPrimitive.Root>
  );
}
