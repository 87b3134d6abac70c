/*
 * Dresses Radix's select in the look that menus and inputs share. Radix keeps the open state and
 * the chosen value in Select and hands them down by context, so the other parts work only inside
 * it. The trigger shows the value and opens the content, which lays its items out in a scrolling
 * viewport. Props are spread after the defaults in each part, so a caller's prop wins, while
 * className is merged in most of them.
 */
import { Check, ChevronDown, ChevronUp } from "lucide-react";
import { Select as SelectPrimitive } from "radix-ui";
import type { ComponentProps } from "react";
import { mergeClasses } from "./classes";
import { controlSurfaceClass } from "./input";
import { menuPanelClass, menuRowClass } from "./menu-look";

export function Select(props: ComponentProps<typeof SelectPrimitive.Root>) {
  return <SelectPrimitive.Root data-slot="select" {...props} />;
}

/**
 * selectTriggerClass finds the value by this slot name, as a direct child of the trigger, to cut
 * long text short.
 */
export function SelectValue(props: ComponentProps<typeof SelectPrimitive.Value>) {
  return <SelectPrimitive.Value data-slot="select-value" {...props} />;
}

/** The look of what opens a list to choose from, in the size that `data-size` names. */
export const selectTriggerClass = [
  controlSurfaceClass,
  // Its text and chevron say what it is, so its edge can be quieter than a text field's.
  "border-border-default bg-transparent hover:border-border-default hover:bg-surface-hover active:bg-surface-active",
  "flex w-fit max-w-full items-center justify-between gap-2 ps-3 pe-2.5 data-placeholder:text-muted",
  "data-[size=default]:h-control-h data-[size=lg]:h-input-h data-[size=sm]:h-7",
  "data-[size=lg]:ps-4 data-[size=lg]:pe-3.5 data-[size=sm]:text-field-sm",
  "*:data-[slot=select-value]:truncate [&_svg:not([class*='size-'])]:size-4 [&_svg]:shrink-0",
];

export interface SelectTriggerProps extends ComponentProps<typeof SelectPrimitive.Trigger> {
  /**
   * Is only written to data-size, and selectTriggerClass holds the height, padding and text size
   * that go with it.
   */
  size?: "default" | "lg" | "sm";
}

export function SelectTrigger({ size = "default", className, children, ...props }: SelectTriggerProps) {
  return (
    <SelectPrimitive.Trigger
      data-slot="select-trigger"
      data-size={size}
      className={mergeClasses(selectTriggerClass, className)}
      {...props}
    >
      {children}
      <SelectPrimitive.Icon asChild>
        <ChevronDown aria-hidden className="text-muted" />
      </SelectPrimitive.Icon>
    </SelectPrimitive.Trigger>
  );
}

/**
 * Item-aligned lays the list over the trigger, with the chosen item where the value stood.
 * "popper" places it next to the trigger, and that is where align counts.
 */
export function SelectContent({
  position = "item-aligned",
  align = "center",
  className,
  children,
  ...props
}: ComponentProps<typeof SelectPrimitive.Content>) {
  // Decides all that differs between the two positions. With "popper" it is false, so the panel
  // gets a gap of 4 pixels, its motion and at least the trigger's width.
  const overTrigger = position === "item-aligned";
  // The portal takes the list out of the trigger's surroundings, so that a scrolling or clipping
  // parent does not cut it off.
  return (
    <SelectPrimitive.Portal>
      <SelectPrimitive.Content
        data-slot="select-content"
        data-align-trigger={overTrigger}
        position={position}
        align={align}
        sideOffset={overTrigger ? undefined : 4}
        className={mergeClasses(
          menuPanelClass,
          "min-w-36 max-h-(--radix-select-content-available-height) overflow-hidden p-0",
          !overTrigger &&
            "panel-motion min-w-[max(--spacing(36),var(--radix-select-trigger-width))] origin-(--radix-select-content-transform-origin)",
          className,
        )}
        {...props}
      >
        <SelectScrollUpButton />
        <SelectPrimitive.Viewport className="p-1.5">{children}</SelectPrimitive.Viewport>
        <SelectScrollDownButton />
      </SelectPrimitive.Content>
    </SelectPrimitive.Portal>
  );
}

/**
 * Radix shows what is in ItemText in the trigger as well once the item is chosen, so the check
 * stands outside of it. The padding at the end keeps long text clear of the check.
 */
export function SelectItem({ className, children, ...props }: ComponentProps<typeof SelectPrimitive.Item>) {
  return (
    <SelectPrimitive.Item
      data-slot="select-item"
      className={mergeClasses(menuRowClass, "pe-8", className)}
      {...props}
    >
      <SelectPrimitive.ItemText>{children}</SelectPrimitive.ItemText>
      <SelectPrimitive.ItemIndicator className="absolute end-2 flex items-center">
        <Check aria-hidden className="text-primary" />
      </SelectPrimitive.ItemIndicator>
    </SelectPrimitive.Item>
  );
}

const scrollButtonClass = "flex cursor-default items-center justify-center py-1 text-muted [&_svg]:size-4";

/**
 * Radix renders this only while there is something further up to scroll to, so a short list has no
 * arrows. A className given here would replace the shared one, not add to it.
 */
function SelectScrollUpButton(props: ComponentProps<typeof SelectPrimitive.ScrollUpButton>) {
  return (
    <SelectPrimitive.ScrollUpButton className={scrollButtonClass} {...props}>
      <ChevronUp aria-hidden />
    </SelectPrimitive.ScrollUpButton>
  );
}

function SelectScrollDownButton(props: ComponentProps<typeof SelectPrimitive.ScrollDownButton>) {
  return (
    <SelectPrimitive.ScrollDownButton className={scrollButtonClass} {...props}>
      <ChevronDown aria-hidden />
    </SelectPrimitive.ScrollDownButton>
  );
}
