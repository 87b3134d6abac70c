import { eventSpan } from "~/client/shared/event-times";
import { addDays, dateKey, startOfDay } from "~/client/shared/times";
import type { CalendarEvent } from "../calendar-api";

/** Every day that an event touches. One that ends at midnight doesn't touch the day that begins then. */
export function eventDayKeys(event: CalendarEvent): string[] {
  const span = eventSpan(event);
  if (!span) return [];
  const last = new Date(Math.max(span.start.getTime(), span.end.getTime() - 1));
  const keys = [];
  for (let day = startOfDay(span.start); day <= last; day = addDays(day, 1)) keys.push(dateKey(day));
  return keys;
}

export type EventsByDay = ReadonlyMap<string, readonly CalendarEvent[]>;

/** The events of each day: those of whole days first, then by when they begin. */
export function groupEventsByDay(events: readonly CalendarEvent[]): EventsByDay {
  const startOf = (event: CalendarEvent) => eventSpan(event)?.start.getTime() ?? 0;
  const ordered = events.toSorted(
    (one, other) => Number(other.all_day) - Number(one.all_day) || startOf(one) - startOf(other),
  );
  const byDay = new Map<string, CalendarEvent[]>();
  for (const event of ordered) {
    for (const key of eventDayKeys(event)) byDay.set(key, [...(byDay.get(key) ?? []), event]);
  }
  return byDay;
}
