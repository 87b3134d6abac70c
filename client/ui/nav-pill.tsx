import { Slot } from "radix-ui";
import type { ComponentProps, ReactNode } from "react";
import { focusRingClass, mergeClasses } from "./classes";

interface NavPillProps extends ComponentProps<"button"> {
  active: boolean;
  /** Gives the look to the child element, such as a link. */
  asChild?: boolean;
}

/** A pill for filters and tabs within a page. */
export function NavPill({ active, asChild = false, className, ...props }: NavPillProps) {
  const look = mergeClasses(
    focusRingClass,
    "inline-flex h-8 shrink-0 items-center justify-center gap-1.5 whitespace-nowrap rounded-lg px-2.5 font-medium text-field-sm",
    "transition-colors duration-fast disabled:pointer-events-none disabled:opacity-50 [&_svg:not([class*='size-'])]:size-4",
    active
      ? "bg-surface-elevated text-foreground"
      : "text-muted hover:bg-surface-hover hover:text-foreground active:bg-surface-active",
    className,
  );
  if (asChild) return <Slot.Root data-active={active} className={look} {...props} />;
  return (
    <button
      type="button"
      data-active={active}
      aria-pressed={props.role ? undefined : active}
      className={look}
      {...props}
    />
  );
}

interface SegmentedGroupProps {
  label: string;
  /** Without a frame, as in a toolbar. */
  bare?: boolean;
  /** Begins another row where it is wider than its place, so that every choice is seen. */
  wraps?: boolean;
  children: ReactNode;
}

/** A row of pills that belong together. It scrolls where it is wider than its place. */
export function SegmentedGroup({ label, bare = false, wraps = false, children }: SegmentedGroupProps) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset names itself by a legend; these are buttons or links.
    <div
      role="group"
      aria-label={label}
      className={mergeClasses(
        "inline-flex w-fit min-w-0 items-center gap-0.5 overflow-x-auto [scrollbar-width:none]",
        bare
          ? // Room for the ring around a pill, which would be cut.
            "-m-1 max-w-[calc(100%+0.5rem)] p-1"
          : "max-w-full rounded-full border border-border-subtle bg-surface-inset p-0.75 *:h-6.5 *:rounded-full *:px-3 *:outline-offset-1 max-sm:*:px-2.5 pointer-coarse:*:h-8",
        wraps && "flex-wrap rounded-3xl",
      )}
    >
      {children}
    </div>
  );
}
