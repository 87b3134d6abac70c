/*
 * A menu that opens from a button, built on Radix's DropdownMenu. The root holds the open state
 * and the trigger toggles it; the content floats in a portal and carries plain items, labels,
 * separators or a group of radio choices. Props go through to Radix, mostly after the defaults set
 * here, so a caller can override those, while className is merged with the shared menu classes.
 */
import { Check } from "lucide-react";
import { DropdownMenu as DropdownMenuPrimitive } from "radix-ui";
import type { ComponentProps } from "react";
import { mergeClasses } from "./classes";
import {
  type MenuItemLook,
  menuItemToneClass,
  menuLabelClass,
  menuPanelClass,
  menuRowClass,
  menuSeparatorClass,
} from "./menu-look";

export function DropdownMenu(props: ComponentProps<typeof DropdownMenuPrimitive.Root>) {
  return <DropdownMenuPrimitive.Root {...props} />;
}

/**
 * Radix sets aria-expanded while the menu is open, which keeps the button tinted for as long.
 */
export function DropdownMenuTrigger({
  className,
  ...props
}: ComponentProps<typeof DropdownMenuPrimitive.Trigger>) {
  return (
    <DropdownMenuPrimitive.Trigger
      data-slot="dropdown-menu-trigger"
      className={mergeClasses("aria-expanded:bg-surface-active", className)}
      {...props}
    />
  );
}

/**
 * Opens 4 px from its trigger, lined up with its start edge, and stays 8 px clear of the window's
 * edges. A caller may change all three.
 */
export function DropdownMenuContent({
  align = "start",
  sideOffset = 4,
  className,
  ...props
}: ComponentProps<typeof DropdownMenuPrimitive.Content>) {
  // The panel is at least as wide as its trigger, but never below 40 spacing units. At 4 px a
  // unit, a trigger of 220 px gives 220 px, and one of 32 px gives 160 px. Beyond the height that
  // Radix finds available, it scrolls.
  return (
    <DropdownMenuPrimitive.Portal>
      <DropdownMenuPrimitive.Content
        data-slot="dropdown-menu-content"
        align={align}
        sideOffset={sideOffset}
        collisionPadding={8}
        className={mergeClasses(
          menuPanelClass,
          "panel-motion min-w-[max(--spacing(40),var(--radix-dropdown-menu-trigger-width))] origin-(--radix-dropdown-menu-content-transform-origin)",
          "max-h-(--radix-dropdown-menu-content-available-height) overflow-y-auto overflow-x-hidden",
          className,
        )}
        {...props}
      />
    </DropdownMenuPrimitive.Portal>
  );
}

/**
 * Radix closes the menu once an item is selected, unless its onSelect handler calls
 * preventDefault.
 */
export function DropdownMenuItem({
  inset,
  variant = "default",
  className,
  ...props
}: ComponentProps<typeof DropdownMenuPrimitive.Item> & MenuItemLook) {
  return (
    <DropdownMenuPrimitive.Item
      data-slot="dropdown-menu-item"
      data-inset={inset}
      data-variant={variant}
      className={mergeClasses(menuRowClass, menuItemToneClass, className)}
      {...props}
    />
  );
}

/** Choices of which one holds. */
export function DropdownMenuRadioGroup(props: ComponentProps<typeof DropdownMenuPrimitive.RadioGroup>) {
  // The group holds the value, and the item whose value equals it counts as checked.
  return <DropdownMenuPrimitive.RadioGroup data-slot="dropdown-menu-radio-group" {...props} />;
}

/**
 * The tick stays mounted and is merely hidden when unchecked. Radix would otherwise take it out,
 * and the text would have more room in one row than in the next. The children stand in a column,
 * so that a help line falls below the name, and min-w-0 lets long text shrink instead of pushing
 * the tick out.
 */
export function DropdownMenuRadioItem({
  className,
  children,
  ...props
}: ComponentProps<typeof DropdownMenuPrimitive.RadioItem>) {
  return (
    <DropdownMenuPrimitive.RadioItem
      data-slot="dropdown-menu-radio-item"
      className={mergeClasses(menuRowClass, className)}
      {...props}
    >
      <span className="flex min-w-0 flex-1 flex-col">{children}</span>
      <DropdownMenuPrimitive.ItemIndicator forceMount className="data-[state=unchecked]:invisible">
        <Check aria-hidden className="text-primary" />
      </DropdownMenuPrimitive.ItemIndicator>
    </DropdownMenuPrimitive.RadioItem>
  );
}

/** The second line of a choice. */
export function DropdownMenuItemHelp({ className, ...props }: ComponentProps<"span">) {
  // A span, since it stands within the span that wraps a choice's children.
  return <span className={mergeClasses("text-muted text-subtitle", className)} {...props} />;
}

/**
 * Not an item: arrow keys pass over it.
 */
export function DropdownMenuLabel({
  className,
  ...props
}: ComponentProps<typeof DropdownMenuPrimitive.Label>) {
  return (
    <DropdownMenuPrimitive.Label
      data-slot="dropdown-menu-label"
      className={mergeClasses(menuLabelClass, className)}
      {...props}
    />
  );
}

export function DropdownMenuSeparator({
  className,
  ...props
}: ComponentProps<typeof DropdownMenuPrimitive.Separator>) {
  return (
    <DropdownMenuPrimitive.Separator
      data-slot="dropdown-menu-separator"
      className={mergeClasses(menuSeparatorClass, className)}
      {...props}
    />
  );
}
