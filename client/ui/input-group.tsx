/*
 * Draws an input or textarea and its addons as one box. The group carries the border, focus
 * outline and invalid look, which it reads from its descendants through has-[] selectors, while
 * the controls give up their own. Addons state their place in data-align, and a block alignment
 * turns the row into a column. A press on an addon looks for the control in the addon's parent, so
 * addons belong directly inside the group.
 */
import type { ComponentProps, MouseEvent } from "react";
import { mergeClasses } from "./classes";
import { autofillClass } from "./input";
import { Textarea } from "./textarea";

/** One bordered box around a control and what belongs to it: an icon, a counter, a button. */
export function InputGroup({ className, ...props }: ComponentProps<"div">) {
  // The fixed height gives way to the content's only for a textarea that is a direct child or for
  // a block-aligned addon.
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset names itself by a legend; this frames one control.
    <div
      role="group"
      data-slot="input-group"
      className={mergeClasses(
        "group/input-group relative flex h-8 w-full min-w-0 items-center rounded-lg border border-border-control",
        "bg-field transition-colors duration-fast hover:border-faint",
        "has-[>textarea]:h-auto has-[[data-align^=block]]:h-auto has-[[data-align^=block]]:flex-col",
        "outline-ring-focus/35 has-[:is(input,textarea):focus-visible]:border-border-focus has-[:is(input,textarea):focus-visible]:outline-3",
        "has-[[data-slot][aria-invalid=true]]:border-destructive has-[[data-slot][aria-invalid=true]]:outline-destructive/35 has-[[data-slot][aria-invalid=true]]:ring-3 has-[[data-slot][aria-invalid=true]]:ring-destructive/15",
        "has-[:is(input,textarea):disabled]:opacity-50",
        className,
      )}
      {...props}
    />
  );
}

/**
 * Transparent and without an outline, so that the group's background and focus outline show
 * instead.
 */
const controlClass = [
  autofillClass,
  "w-full min-w-0 flex-1 text-ellipsis rounded-[inherit] bg-transparent px-3 text-field-sm text-foreground outline-none disabled:cursor-not-allowed",
];

/**
 * The group's invalid look needs data-slot and aria-invalid="true" on the same element.
 */
export function InputGroupInput({ className, ...props }: ComponentProps<"input">) {
  return (
    <input
      data-slot="input-group-control"
      className={mergeClasses(
        controlClass,
        "h-full group-has-[[data-align^=block]]/input-group:py-2.5",
        className,
      )}
      {...props}
    />
  );
}

/**
 * Textarea has a look of its own; the classes here take off its border, outline, disabled
 * background and invalid ring, which would otherwise double the group's.
 */
export function InputGroupTextarea({ className, ...props }: ComponentProps<"textarea">) {
  return (
    <Textarea
      data-slot="input-group-control"
      className={mergeClasses(
        controlClass,
        "rounded-none border-0 focus-visible:outline-none disabled:bg-transparent aria-invalid:ring-0",
        className,
      )}
      {...props}
    />
  );
}

/**
 * The keys are written to data-align, where the group matches the prefix "block". The order
 * classes place an addon visually, wherever it stands in the markup.
 */
const alignments = {
  "inline-start": "order-first ps-3 pe-0",
  "inline-end": "order-last pe-3 ps-0 has-[>button]:pe-1",
  "block-start": "order-first w-full justify-start px-3 pt-2.5",
  "block-end": "order-last w-full justify-start px-3 pb-2.5",
};

interface InputGroupAddonProps extends ComponentProps<"div"> {
  align?: keyof typeof alignments;
}

/**
 * The other props are spread last, so an onMouseDown from the caller replaces focusControl.
 */
export function InputGroupAddon({ align = "inline-start", className, ...props }: InputGroupAddonProps) {
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: by keyboard one reaches the control itself.
    <div
      onMouseDown={focusControl}
      data-slot="input-group-addon"
      data-align={align}
      className={mergeClasses(
        "flex shrink-0 cursor-text select-none items-center gap-2 text-faint text-field-sm [&>svg:not([class*='size-'])]:size-4",
        alignments[align],
        className,
      )}
      {...props}
    />
  );
}

/** The whole box takes a press for its control, but for what can be pressed itself. */
function focusControl(event: MouseEvent<HTMLElement>) {
  if (event.target instanceof Element && event.target.closest("button, a")) return;
  // Otherwise the browser's own handling of the press would take the focus away again.
  event.preventDefault();
  event.currentTarget.parentElement?.querySelector<HTMLElement>("input, textarea")?.focus();
}
