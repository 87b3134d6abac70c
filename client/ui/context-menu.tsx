/*
 * A right-click menu built on Radix's ContextMenu: the root holds the open state, the trigger is
 * the area that is pressed, and the content carries the items in a panel. The look comes from the
 * shared menu classes, and a caller's className is merged in last.
 */
import { ContextMenu as ContextMenuPrimitive } from "radix-ui";
import type { ComponentProps } from "react";
import { mergeClasses } from "./classes";
import { type MenuItemLook, menuItemToneClass, menuPanelClass, menuRowClass } from "./menu-look";

export function ContextMenu(props: ComponentProps<typeof ContextMenuPrimitive.Root>) {
  return <ContextMenuPrimitive.Root {...props} />;
}

export function ContextMenuTrigger(props: ComponentProps<typeof ContextMenuPrimitive.Trigger>) {
  return <ContextMenuPrimitive.Trigger data-slot="context-menu-trigger" {...props} />;
}

/**
 * Drawn in a portal, so that a scrolling or clipping parent doesn't cut it. Radix measures the
 * room left in the window and hands it over as a CSS variable; a longer menu scrolls within that
 * height.
 */
export function ContextMenuContent({
  className,
  ...props
}: ComponentProps<typeof ContextMenuPrimitive.Content>) {
  return (
    <ContextMenuPrimitive.Portal>
      <ContextMenuPrimitive.Content
        data-slot="context-menu-content"
        className={mergeClasses(
          menuPanelClass,
          "panel-motion min-w-40 origin-(--radix-context-menu-content-transform-origin)",
          "max-h-(--radix-context-menu-content-available-height) overflow-y-auto overflow-x-hidden",
          className,
        )}
        {...props}
      />
    </ContextMenuPrimitive.Portal>
  );
}

/**
 * The look travels as data attributes; without inset, its attribute is left out.
 */
export function ContextMenuItem({
  inset,
  variant = "default",
  className,
  ...props
}: ComponentProps<typeof ContextMenuPrimitive.Item> & MenuItemLook) {
  return (
    <ContextMenuPrimitive.Item
      data-slot="context-menu-item"
      data-inset={inset}
      data-variant={variant}
      className={mergeClasses(menuRowClass, menuItemToneClass, className)}
      {...props}
    />
  );
}
