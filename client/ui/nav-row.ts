import { focusRingInsideClass, mergeClasses } from "./classes";

interface NavRowLook {
  isCurrent?: boolean;
  /** A square for the icon alone. */
  isRail?: boolean;
}

/** The look of what one presses in a navigation at the side. */
export const navRowClass = ({ isCurrent = false, isRail = false }: NavRowLook = {}): string =>
  mergeClasses(
    focusRingInsideClass,
    "flex shrink-0 items-center rounded-lg border border-transparent font-medium text-muted text-nav-label",
    "transition-colors duration-fast [&_svg]:size-4.5 [&_svg]:shrink-0 [&_svg]:stroke-[1.75]",
    isRail ? "size-10 justify-center" : "h-8.5 gap-2.5 px-2.5 text-start",
    isCurrent
      ? "border-nav-active-border bg-nav-active-bg text-nav-active-text"
      : "hover:bg-surface-hover hover:text-foreground active:bg-surface-active",
  );
