/** The panel and the rows that select lists, menus and command lists have in common. */
export const menuPanelClass =
  "z-50 max-w-[calc(100vw-1rem)] rounded-xl bg-popover p-1.5 text-popover-foreground shadow-overlay outline-none ring-1 ring-border-default";

export const menuRowClass = [
  "relative flex min-h-8.5 w-full cursor-default select-none items-center gap-2.5 rounded-lg px-2.5 py-1.5 text-sm outline-none",
  "data-highlighted:bg-surface-active data-disabled:pointer-events-none data-disabled:opacity-50",
  "[&_svg:not([class*='size-'])]:size-4 [&_svg]:pointer-events-none [&_svg]:shrink-0",
];

export const menuItemToneClass = [
  "data-inset:ps-9 [&>svg]:text-muted",
  "data-[variant=destructive]:text-danger-text data-[variant=destructive]:data-highlighted:bg-destructive/15 data-[variant=destructive]:[&>svg]:text-current",
];

export const menuLabelClass = "px-2.5 py-1.5 font-medium text-faint text-group-label data-inset:ps-9";
export const menuSeparatorClass = "-mx-1.5 my-1.5 border-border-subtle border-t";

export interface MenuItemLook {
  /** Keeps room at the start, so that the text lines up with rows that have icons. */
  inset?: boolean;
  variant?: "default" | "destructive";
}
