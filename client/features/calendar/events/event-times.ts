/*
 * Turns an event's times into clock labels. Callers can pass their own span, as `EventBlock` does
 * so that a dragged block shows the times it has come to.
 */
import { formatWallTime } from "~/client/i18n/formats";
import { eventSpan } from "~/client/shared/event-times";
import { type Span, timeKey } from "~/client/shared/times";
import type { CalendarEvent } from "../calendar-api";

const clock = (moment: Date) => formatWallTime(timeKey(moment));

/** Such as "09:15–10:45"; empty for whole days. */
export function eventTimeRangeLabel(event: CalendarEvent, span: Span | null = eventSpan(event)): string {
  // `EventTimes` splits this label at the en dash, so both must use the same character.
  return event.all_day || !span ? "" : `${clock(span.start)}–${clock(span.end)}`;
}

export function eventStartTimeLabel(event: CalendarEvent, span: Span | null = eventSpan(event)): string {
  return event.all_day || !span ? "" : clock(span.start);
}
