/*
 * Draws a group of toggles on top of Radix, which keeps what is pressed. The group passes its
 * look, spacing and orientation down by context, and the items turn them into classes, so a group
 * can be styled in one place. Variant and size may be left open by the group, and then the item's
 * own count.
 */
import { ToggleGroup as ToggleGroupPrimitive } from "radix-ui";
import { type ComponentProps, type CSSProperties, createContext, use } from "react";
import { focusRingClass, mergeClasses } from "./classes";

/**
 * Both `aria-pressed` and `data-state=on` are styled because Radix gives the items of a `single`
 * group the role of a radio, without `aria-pressed`. The state attribute is there for both types.
 */
const baseClass = [
  focusRingClass,
  "inline-flex items-center justify-center gap-1.5 whitespace-nowrap rounded-lg font-medium text-muted text-sm",
  "transition-colors duration-fast hover:bg-surface-hover hover:text-foreground active:bg-surface-active",
  "aria-pressed:bg-surface-elevated aria-pressed:text-foreground data-[state=on]:bg-surface-elevated data-[state=on]:text-foreground",
  "disabled:pointer-events-none disabled:opacity-50 aria-invalid:border-destructive",
  "[&_svg:not([class*='size-'])]:size-4 [&_svg]:pointer-events-none [&_svg]:shrink-0",
];

/** The looks and sizes of a toggle. */
const TOGGLE_VARIANTS = {
  variant: {
    default: "bg-transparent",
    outline: "border border-input bg-transparent",
  },
  size: {
    default: "h-8 min-w-8 px-2.5 has-data-[icon=inline-end]:pe-2 has-data-[icon=inline-start]:ps-2",
    sm: "h-7 min-w-7 px-2 text-field-sm has-data-[icon=inline-end]:pe-1.5 has-data-[icon=inline-start]:ps-1.5 [&_svg:not([class*='size-'])]:size-3.5",
    lg: "h-9 min-w-9 px-3 has-data-[icon=inline-end]:pe-2.5 has-data-[icon=inline-start]:ps-2.5",
  },
};

interface ToggleLook {
  variant?: keyof typeof TOGGLE_VARIANTS.variant;
  size?: keyof typeof TOGGLE_VARIANTS.size;
}

interface ToggleGroupSettings extends ToggleLook {
  spacing: number;
  orientation: "horizontal" | "vertical";
}

/** What a group hands to its items. */
const ToggleGroupContext = createContext<ToggleGroupSettings>({
  variant: "default",
  size: "default",
  spacing: 2,
  orientation: "horizontal",
});

type ToggleGroupProps = ComponentProps<typeof ToggleGroupPrimitive.Root> & Partial<ToggleGroupSettings>;

/**
 * `variant` and `size` have no default here, unlike `spacing` and `orientation`: with one, the
 * context would always hold a value, and an item's own could never take effect.
 */
export function ToggleGroup({
  variant,
  size,
  spacing = 2,
  orientation = "horizontal",
  className,
  style,
  children,
  ...props
}: ToggleGroupProps) {
  // Counted in steps of the theme's spacing, so 2 gives `calc(var(--spacing) * 2)`. A `gap` in the
  // caller's `style` is spread later and wins, but the items still go by `spacing`.
  const gap: CSSProperties = { gap: `calc(var(--spacing) * ${spacing})` };
  return (
    <ToggleGroupPrimitive.Root
      data-slot="toggle-group"
      data-variant={variant}
      data-size={size}
      data-spacing={spacing}
      orientation={orientation}
      className={mergeClasses(
        "flex w-fit items-center data-[orientation=vertical]:flex-col data-[orientation=vertical]:items-stretch",
        className,
      )}
      style={{ ...gap, ...style }}
      {...props}
    >
      <ToggleGroupContext value={{ variant, size, spacing, orientation }}>{children}</ToggleGroupContext>
    </ToggleGroupPrimitive.Root>
  );
}

/** Without room between them, the items make one bar. */
const joinedClasses = {
  horizontal: "rounded-none first:rounded-s-lg last:rounded-e-lg data-[variant=outline]:not-first:border-s-0",
  vertical: "rounded-none first:rounded-t-lg last:rounded-b-lg data-[variant=outline]:not-first:border-t-0",
};

type ToggleGroupItemProps = ComponentProps<typeof ToggleGroupPrimitive.Item> & ToggleLook;

export function ToggleGroupItem({
  variant: ownVariant = "default",
  size: ownSize = "default",
  className,
  ...props
}: ToggleGroupItemProps) {
  const group = use(ToggleGroupContext);
  // The group comes before the item: in a group of size `sm`, an item that asks for `lg` is `sm`.
  // If the group names no size, it is `lg`, and `default` if neither does.
  const variant = group.variant ?? ownVariant;
  const size = group.size ?? ownSize;
  // Only a spacing of exactly 0 joins the items, which then lose their inner corners and, when
  // outlined, the doubled border between them. The focused one is raised so that its neighbour
  // doesn't cover its ring.
  return (
    <ToggleGroupPrimitive.Item
      data-slot="toggle-group-item"
      data-variant={variant}
      data-size={size}
      data-spacing={group.spacing}
      className={mergeClasses(
        baseClass,
        TOGGLE_VARIANTS.variant[variant],
        TOGGLE_VARIANTS.size[size],
        "shrink-0 focus-visible:z-10",
        group.spacing === 0 && joinedClasses[group.orientation],
        className,
      )}
      {...props}
    />
  );
}
