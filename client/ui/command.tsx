/*
 * Dresses cmdk's filterable list for use within a page or over it. cmdk keeps the search text and
 * the highlighted item in `Command`, so field, list, groups and items must stand inside one.
 * `CommandInput` is the field for a list in the page, `CommandDialogInput` the one for a dialog.
 * The parts find one another by `data-slot`: the dialog enlarges the list that way, and an item
 * notices its shortcut.
 */
import { Command as CommandPrimitive } from "cmdk";
import { Check, Search } from "lucide-react";
import type { ComponentProps, ReactNode } from "react";
import { mergeClasses } from "./classes";
import { Dialog, DialogDescription, DialogPanel, DialogTitle } from "./dialog";
import { InputGroup, InputGroupAddon } from "./input-group";

/** A list that one filters by typing and walks by arrow keys. */
export function Command({ className, ...props }: ComponentProps<typeof CommandPrimitive>) {
  return (
    <CommandPrimitive
      data-slot="command"
      className={mergeClasses("flex size-full flex-col overflow-hidden text-popover-foreground", className)}
      {...props}
    />
  );
}

/**
 * `className` and the other props go to the input itself, not to the wrapper or the group around
 * it.
 */
export function CommandInput({ className, ...props }: ComponentProps<typeof CommandPrimitive.Input>) {
  return (
    <div data-slot="command-input-wrapper" className="p-1 pb-0">
      <InputGroup className="bg-surface-inset/60">
        <CommandPrimitive.Input
          data-slot="command-input"
          className={mergeClasses(
            "w-full min-w-0 flex-1 bg-transparent px-2.5 text-sm outline-none disabled:cursor-not-allowed",
            className,
          )}
          {...props}
        />
        <InputGroupAddon>
          <Search aria-hidden className="size-4 opacity-50" />
        </InputGroupAddon>
      </InputGroup>
    </div>
  );
}

/** Holds the field at the head of a dialog, above what it finds. */
export function DialogSearchHead({ children }: { children: ReactNode }) {
  // Being a label, the whole row focuses the field when clicked, icon included. The field gets its
  // look from `[&>input]` selectors, so it must be a direct child; wrapped in another element it
  // would lose them.
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the field is what it holds
    <label className="flex h-14 shrink-0 cursor-text items-center gap-3 border-border-subtle border-b px-4 [&>input]:h-full [&>input]:min-w-0 [&>input]:flex-1 [&>input]:bg-transparent [&>input]:text-base [&>input]:outline-none">
      <Search aria-hidden className="size-4.5 shrink-0 text-faint" strokeWidth={1.75} />
      {children}
    </label>
  );
}

/** The same for a `CommandDialog`. */
export function CommandDialogInput(props: ComponentProps<typeof CommandPrimitive.Input>) {
  // No classes are merged here, since the head above styles the input as its child.
  return (
    <DialogSearchHead>
      <CommandPrimitive.Input data-slot="command-input" {...props} />
    </DialogSearchHead>
  );
}

/**
 * The scroll padding equals the list's own, so an item scrolled into view by arrow keys doesn't
 * stick to the edge. `overscroll-contain` keeps the page still when the list reaches its end.
 */
export function CommandList({ className, ...props }: ComponentProps<typeof CommandPrimitive.List>) {
  return (
    <CommandPrimitive.List
      data-slot="command-list"
      className={mergeClasses(
        "max-h-72 scroll-py-1 overflow-y-auto overflow-x-hidden overscroll-contain p-1",
        className,
      )}
      {...props}
    />
  );
}

/**
 * cmdk renders this only while the search matches no item.
 */
export function CommandEmpty({ className, ...props }: ComponentProps<typeof CommandPrimitive.Empty>) {
  return (
    <CommandPrimitive.Empty
      data-slot="command-empty"
      className={mergeClasses("py-8 text-center text-muted text-sm", className)}
      {...props}
    />
  );
}

/**
 * cmdk creates the heading element itself from the `heading` prop, so its classes have to reach it
 * from here through its attribute.
 */
export function CommandGroup({ className, ...props }: ComponentProps<typeof CommandPrimitive.Group>) {
  return (
    <CommandPrimitive.Group
      data-slot="command-group"
      className={mergeClasses(
        "**:[[cmdk-group-heading]]:px-2.5 **:[[cmdk-group-heading]]:py-1.5 **:[[cmdk-group-heading]]:font-medium",
        "**:[[cmdk-group-heading]]:text-group-label **:[[cmdk-group-heading]]:text-muted",
        className,
      )}
      {...props}
    />
  );
}

/**
 * `data-selected` is cmdk's mark for the highlighted item, not for a chosen one. The tick follows
 * `data-checked`, which the caller sets to true. Until then it is transparent but keeps its room,
 * so the text doesn't move when it appears. An item with a shortcut has no tick at all, as both
 * would stand at the end.
 */
export function CommandItem({ className, children, ...props }: ComponentProps<typeof CommandPrimitive.Item>) {
  return (
    <CommandPrimitive.Item
      data-slot="command-item"
      className={mergeClasses(
        "group/command-item relative flex cursor-default select-none items-center gap-2 rounded-lg px-2.5 py-2 text-sm outline-none",
        "data-[selected=true]:bg-surface-active data-[disabled=true]:pointer-events-none data-[disabled=true]:opacity-50",
        "[&_svg:not([class*='size-'])]:size-4 [&_svg]:pointer-events-none [&_svg]:shrink-0",
        className,
      )}
      {...props}
    >
      {children}
      <Check
        aria-hidden
        className="ms-auto text-primary opacity-0 group-has-data-[slot=command-shortcut]/command-item:hidden group-data-[checked=true]/command-item:opacity-100"
      />
    </CommandPrimitive.Item>
  );
}

/**
 * `CommandItem` looks for this `data-slot` to hide its tick; a caller who overrides it brings the
 * tick's space back.
 */
export function CommandShortcut({ className, ...props }: ComponentProps<"span">) {
  return (
    <span
      data-slot="command-shortcut"
      className={mergeClasses("ms-auto text-faint text-kbd", className)}
      {...props}
    />
  );
}

/**
 * The caller owns the open state: `onOpenChange` reports a wish to change it, and `open` has to
 * follow.
 */
interface CommandDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  title: string;
  description: string;
  className?: string;
  children: ReactNode;
}

/** Holds a field and the list below it over the page. Title and description are for assistive technology. */
export function CommandDialog({
  open,
  onOpenChange,
  title,
  description,
  className,
  children,
}: CommandDialogProps) {
  // Adds no `Command` of its own, so the children must bring one. The panel hangs from a fixed top
  // instead of being centred, and thus grows and shrinks only at its lower edge while results
  // change. Starting at 12dvh and at most 76dvh high, it ends at 88dvh or above. The list's larger
  // height wins over its own `max-h-72` by the more specific selector, because `mergeClasses`
  // can't settle conflicts between two elements.
  return (
    <Dialog open={open} onOpenChange={onOpenChange}>
      <DialogPanel
        showCloseButton={false}
        className={mergeClasses(
          "top-[12dvh] max-h-[76dvh] translate-y-0 bg-popover **:data-[slot=command-list]:max-h-96 **:data-[slot=command-list]:p-1.5",
          className,
        )}
      >
        <div className="sr-only">
          <DialogTitle>{title}</DialogTitle>
          <DialogDescription>{description}</DialogDescription>
        </div>
        {children}
      </DialogPanel>
    </Dialog>
  );
}
