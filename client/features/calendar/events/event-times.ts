import { formatTime, formatTimeRange } from "~/client/i18n/formats";
import { eventSpan } from "~/client/shared/event-times";
import type { Span } from "~/client/shared/times";
import type { CalendarEvent } from "../calendar-api";

/** Such as "09:15–10:45"; empty for whole days. */
export function timeRangeOf(event: CalendarEvent, span: Span | null = eventSpan(event)): string {
  return event.all_day || !span ? "" : formatTimeRange(span.start, span.end);
}

export function startTimeOf(event: CalendarEvent, span: Span | null = eventSpan(event)): string {
  return event.all_day || !span ? "" : formatTime(span.start.toISOString());
}
