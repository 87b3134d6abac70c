/*
 * Sorts events into lists by calendar day, so that views can look up a day by its `dateKey`.
 */
import { eventSpan, lastMoment } from "~/client/shared/event-times";
import { addDays, dateKey, startOfDay } from "~/client/shared/times";
import type { CalendarEvent } from "../calendar-api";

/** Every day that an event touches. */
export function eventDayKeys(event: CalendarEvent): string[] {
  // An event from Monday 22:00 to Tuesday 02:00 yields two keys, one for each day.
  const span = eventSpan(event);
  if (!span) return [];
  const last = lastMoment(span);
  const keys = [];
  for (let day = startOfDay(span.start); day <= last; day = addDays(day, 1)) keys.push(dateKey(day));
  return keys;
}

export type EventsByDay = ReadonlyMap<string, readonly CalendarEvent[]>;

/** The events of each day: those of whole days first, then by when they begin. */
export function groupEventsByDay(events: readonly CalendarEvent[]): EventsByDay {
  // Events without a span sort as 0 but have no day keys, so they never reach the map.
  const startOf = (event: CalendarEvent) => eventSpan(event)?.start.getTime() ?? 0;
  const ordered = events.toSorted(
    (one, other) => Number(other.all_day) - Number(one.all_day) || startOf(one) - startOf(other),
  );
  const byDay = new Map<string, CalendarEvent[]>();
  // Going through the sorted list keeps that order within each day.
  for (const event of ordered) {
    for (const key of eventDayKeys(event)) byDay.set(key, [...(byDay.get(key) ?? []), event]);
  }
  return byDay;
}
