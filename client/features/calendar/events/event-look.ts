import type { CSSProperties } from "react";
import { mergeClasses } from "~/client/ui/classes";
import { type CalendarEvent, type EventCategory, isOwnEvent } from "../calendar-api";
import { eventCategoryOf } from "./event-category";

/** Gives an element the colour of a kind of event, as `--event`. */
export const categoryColour = (category: EventCategory): CSSProperties & { "--event": string } => ({
  "--event": `var(--color-event-${category})`,
});

/** The look of a block or chip. The service's own events have a dashed line. */
export function eventLook(event: CalendarEvent, className?: string) {
  return {
    style: categoryColour(eventCategoryOf(event)),
    className: mergeClasses("event-tint", isOwnEvent(event) && "event-own", className),
  };
}
