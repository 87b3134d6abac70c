/** The panel and the rows that select lists, menus and command lists have in common. */
export const menuPanelClass =
  "z-50 max-w-[calc(100vw-1rem)] rounded-xl bg-popover p-1.5 text-popover-foreground shadow-overlay ring-1 ring-border-default outline-none";

export const menuRowClass = [
  "relative flex w-full cursor-default select-none items-center gap-2 rounded-lg px-2.5 py-2 text-sm outline-none",
  "data-highlighted:bg-secondary data-disabled:pointer-events-none data-disabled:opacity-50",
  "[&_svg:not([class*='size-'])]:size-4 [&_svg]:pointer-events-none [&_svg]:shrink-0",
];

export const menuItemToneClass = [
  "gap-1.5 px-1.5 data-inset:ps-7 data-[variant=destructive]:text-danger-text data-[variant=destructive]:data-highlighted:bg-destructive/20",
];

export const menuLabelClass = "px-1.5 py-1.5 font-medium text-group-label text-muted data-inset:ps-7";
export const menuSeparatorClass = "-mx-1.5 my-1.5 h-px bg-border-subtle";

export interface MenuItemLook {
  /** Keeps room at the start, so that the text lines up with rows that have icons. */
  inset?: boolean;
  variant?: "default" | "destructive";
}
