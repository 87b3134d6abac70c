/*
 * Styles the Radix tabs, which keep the chosen value and handle the keyboard. The parts share
 * their looks through the DOM rather than through props: the root is the group `tabs` and carries
 * the orientation, the list is the group `tabs-list` and carries the variant, and the triggers
 * read both by their classes. A trigger therefore needs both ancestors to look right.
 */
import { Tabs as TabsPrimitive } from "radix-ui";
import type { ComponentProps } from "react";
import { focusRingClass, mergeClasses } from "./classes";

export function Tabs({
  orientation = "horizontal",
  className,
  ...props
}: ComponentProps<typeof TabsPrimitive.Root>) {
  // The orientation goes to Radix, which picks the arrow keys by it, and into the attribute that
  // the classes of the root and the triggers match.
  return (
    <TabsPrimitive.Root
      data-slot="tabs"
      data-orientation={orientation}
      orientation={orientation}
      className={mergeClasses("group/tabs flex gap-3 data-[orientation=horizontal]:flex-col", className)}
      {...props}
    />
  );
}

const baseClass = [
  "group/tabs-list inline-flex w-fit items-center justify-center text-muted",
  "data-[orientation=horizontal]:h-8 data-[orientation=vertical]:h-fit data-[orientation=vertical]:flex-col",
];

/**
 * Only the list's own box is set here. How the active tab is marked for each of these names stands
 * in `TabsTrigger`, so a new look needs classes there as well.
 */
const looks = {
  default: "rounded-lg bg-secondary/55 p-0.5",
  line: "gap-1 rounded-none",
};

interface TabsListLook {
  variant?: keyof typeof looks;
  className?: string;
}

function tabsListVariants({ variant = "default", className }: TabsListLook = {}): string {
  return mergeClasses(baseClass, looks[variant], className);
}

type TabsListProps = ComponentProps<typeof TabsPrimitive.List> & TabsListLook;

export function TabsList({ variant = "default", className, ...props }: TabsListProps) {
  return (
    <TabsPrimitive.List
      data-slot="tabs-list"
      data-variant={variant}
      className={tabsListVariants({ variant, className })}
      {...props}
    />
  );
}

export function TabsTrigger({ className, ...props }: ComponentProps<typeof TabsPrimitive.Trigger>) {
  // The active tab is marked in one of two ways: under `default` it gets a fill, border and
  // shadow, and under `line` the `after` strip becomes opaque. The strip is there in both, at
  // opacity 0, so that it can fade. It lies below the tab in a horizontal group and at its inline
  // end in a vertical one.
  return (
    <TabsPrimitive.Trigger
      data-slot="tabs-trigger"
      className={mergeClasses(
        focusRingClass,
        "relative inline-flex h-full flex-1 items-center justify-center gap-1.5 whitespace-nowrap rounded-md border border-transparent px-2.5",
        "font-medium text-field-sm text-muted transition-colors duration-fast hover:text-foreground active:bg-surface-hover data-[state=active]:text-foreground",
        "disabled:pointer-events-none disabled:opacity-50 has-data-[icon=inline-end]:pe-2 has-data-[icon=inline-start]:ps-2",
        "[&_svg:not([class*='size-'])]:size-4 [&_svg]:pointer-events-none [&_svg]:shrink-0",
        "group-data-[variant=default]/tabs-list:data-[state=active]:border-input group-data-[variant=default]/tabs-list:data-[state=active]:bg-secondary group-data-[variant=default]/tabs-list:data-[state=active]:shadow-xs",
        "after:absolute after:bg-foreground after:opacity-0 after:transition-opacity after:duration-fast",
        "group-data-[variant=line]/tabs-list:data-[state=active]:after:opacity-100",
        "group-data-[orientation=horizontal]/tabs:after:inset-x-0 group-data-[orientation=horizontal]/tabs:after:-bottom-1 group-data-[orientation=horizontal]/tabs:after:h-0.5",
        "group-data-[orientation=vertical]/tabs:w-full group-data-[orientation=vertical]/tabs:justify-start group-data-[orientation=vertical]/tabs:py-1.5",
        "group-data-[orientation=vertical]/tabs:after:inset-y-0 group-data-[orientation=vertical]/tabs:after:-end-1 group-data-[orientation=vertical]/tabs:after:w-0.5",
        className,
      )}
      {...props}
    />
  );
}

export function TabsContent({ className, ...props }: ComponentProps<typeof TabsPrimitive.Content>) {
  // Radix makes the panel itself focusable, hence the focus ring. It renders the children only
  // while their tab is active, so state inside them is lost on a change unless `forceMount` is
  // given.
  return (
    <TabsPrimitive.Content
      data-slot="tabs-content"
      className={mergeClasses(focusRingClass, "flex-1 rounded-md", className)}
      {...props}
    />
  );
}
