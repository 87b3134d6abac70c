/*
 * Wraps the Radix popover parts with the app's styling and a data-slot on the elements that reach
 * the page. Trigger, anchor and content find each other through the context of the root, so they
 * must stand inside one Popover. Header, title and description are plain elements that only lay
 * out text.
 */
import { Popover as PopoverPrimitive } from "radix-ui";
import type { ComponentProps } from "react";
import { mergeClasses } from "./classes";

export function Popover(props: ComponentProps<typeof PopoverPrimitive.Root>) {
  return <PopoverPrimitive.Root {...props} />;
}

/**
 * The slot name comes before the spread, so a caller's own data-slot would replace it.
 */
export function PopoverTrigger(props: ComponentProps<typeof PopoverPrimitive.Trigger>) {
  return <PopoverPrimitive.Trigger data-slot="popover-trigger" {...props} />;
}

/** Places the panel beside another element than its trigger. */
export function PopoverAnchor(props: ComponentProps<typeof PopoverPrimitive.Anchor>) {
  return <PopoverPrimitive.Anchor data-slot="popover-anchor" {...props} />;
}

/**
 * Only className is merged with the defaults. The other props are spread last and override what is
 * set here, such as the collision padding of 8 pixels.
 */
export function PopoverContent({
  align = "center",
  sideOffset = 4,
  className,
  ...props
}: ComponentProps<typeof PopoverPrimitive.Content>) {
  // The portal takes the panel out of its parent's DOM, so an ancestor with hidden overflow can't
  // clip it. Its height is bound to the room Radix measures, and longer content scrolls inside.
  return (
    <PopoverPrimitive.Portal>
      <PopoverPrimitive.Content
        data-slot="popover-content"
        align={align}
        sideOffset={sideOffset}
        collisionPadding={8}
        className={mergeClasses(
          "panel-motion z-50 flex max-h-(--radix-popover-content-available-height) w-72 origin-(--radix-popover-content-transform-origin) flex-col gap-2.5 overflow-y-auto rounded-xl",
          "bg-popover p-4 text-popover-foreground text-sm shadow-overlay outline-none ring-1 ring-border-default",
          className,
        )}
        {...props}
      />
    </PopoverPrimitive.Portal>
  );
}

export function PopoverHeader({ className, ...props }: ComponentProps<"div">) {
  return (
    <div data-slot="popover-header" className={mergeClasses("flex flex-col gap-0.5", className)} {...props} />
  );
}

/**
 * Radix doesn't take this as the panel's name; a caller names the panel with an aria-label on the
 * content.
 */
export function PopoverTitle({ className, ...props }: ComponentProps<"p">) {
  return <p data-slot="popover-title" className={mergeClasses("font-medium", className)} {...props} />;
}

export function PopoverDescription({ className, ...props }: ComponentProps<"p">) {
  return <p data-slot="popover-description" className={mergeClasses("text-muted", className)} {...props} />;
}
