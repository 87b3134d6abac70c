import { mergeClasses } from "~/client/ui/classes";
import type { EventCategory } from "../calendar-api";
import { categoryColour } from "./event-look";

interface CategoryDotProps {
  category: EventCategory;
  /** Of the service's own events, which have a ring instead. */
  isOwn?: boolean;
  className?: string;
}

/** The colour of a kind of event. */
export function CategoryDot({ category, isOwn = false, className }: CategoryDotProps) {
  return (
    <span
      aria-hidden
      style={categoryColour(category)}
      className={mergeClasses(
        "size-2 shrink-0 rounded-full forced-color-adjust-none",
        isOwn ? "border-2 border-(--event)" : "bg-(--event)",
        className,
      )}
    />
  );
}
