import { z } from "zod";
import type { TextKey } from "~/client/i18n/catalogue";
import {
  addDays,
  dateKey,
  dayMinutes,
  daysBetween,
  isOvernight,
  minutesOfTime,
  parseDateKey,
  type Span,
  timeKey,
  toLocalIsoWithOffset,
  typedSpan,
} from "./times";
import { timeOfMinutes } from "./wall-clock";

/** When an event is, as calendars write it: two instants, or two dates, of which the end's is the day after the last. */
export interface EventTimes {
  start: string;
  end: string;
  all_day: boolean;
}

/** The same as it is typed. */
export interface TypedTimes {
  allDay: boolean;
  date: string;
  startTime: string;
  endTime: string;
}

/** From when to when, as the device's clock has it; null for times that can't be read. */
export function eventSpan({ start, end, all_day }: EventTimes): Span | null {
  const read = (text: string) => (all_day ? parseDateKey(text.slice(0, 10)) : new Date(text));
  const [from, to] = [read(start), read(end)];
  if (!from || !to || Number.isNaN(from.getTime()) || Number.isNaN(to.getTime())) return null;
  return { start: from, end: new Date(Math.max(from.getTime(), to.getTime())) };
}

/** By this moment, an event touches all of its days. One that ends at midnight doesn't touch the day that begins then. */
export const lastMoment = ({ start, end }: Span): Date =>
  new Date(Math.max(start.getTime(), end.getTime() - 1));

export function toTypedTimes(times: EventTimes): TypedTimes {
  const span = eventSpan(times);
  const hasTimes = span && !times.all_day;
  return {
    allDay: times.all_day,
    date: dateKey(span?.start ?? new Date()),
    startTime: hasTimes ? timeKey(span.start) : "09:00",
    endTime: hasTimes ? timeKey(span.end) : "10:00",
  };
}

interface TimesMessages {
  date: TextKey;
  time: TextKey;
  endBeforeStart: TextKey;
}

/** An event that ended on a later day before may do so again. */
export function typedTimesSchema(before: EventTimes | null, messages: TimesMessages) {
  const span = before && !before.all_day ? eventSpan(before) : null;
  const mayEndLater = span !== null && daysBetween(span.start, span.end) > 0;
  return z
    .object({ allDay: z.boolean(), date: z.string(), startTime: z.string(), endTime: z.string() })
    .superRefine(({ allDay, date, startTime, endTime }, { addIssue }) => {
      const complain = (field: keyof TypedTimes, message: TextKey) =>
        addIssue({ code: "custom", path: [field], message });
      if (!parseDateKey(date)) complain("date", messages.date);
      if (allDay) return;
      if (!startTime) complain("startTime", messages.time);
      if (!endTime) complain("endTime", messages.time);
      else if (endTime <= startTime && !mayEndLater) complain("endTime", messages.endBeforeStart);
    });
}

/**
 * What nobody touched stays the same moment, to the second and in an hour that comes twice. Whole days are as many as the
 * event touched before.
 */
export function fromTypedTimes(typed: TypedTimes, before: EventTimes | null): EventTimes {
  if (before && !hasChanged(typed, toTypedTimes(before))) {
    return { start: before.start, end: before.end, all_day: before.all_day };
  }
  const day = parseDateKey(typed.date) ?? new Date();
  const span = before && eventSpan(before);
  if (typed.allDay) {
    const days = span ? daysBetween(span.start, lastMoment(span)) + 1 : 1;
    return { start: typed.date, end: dateKey(addDays(day, days)), all_day: true };
  }
  const timed = before?.all_day ? undefined : (span ?? undefined);
  const written = typedSpan(day, typed.startTime, typed.endTime, timed);
  const start = untouched(written.start, timed?.start);
  const end = untouched(written.end, timed?.end);
  return {
    start: toLocalIsoWithOffset(start),
    end: toLocalIsoWithOffset(end > start ? end : written.end),
    all_day: false,
  };
}

/** Fields know no seconds, and no second time that reads the same. */
const untouched = (written: Date, before: Date | undefined): Date =>
  before && dateKey(written) === dateKey(before) && timeKey(written) === timeKey(before) ? before : written;

const hasChanged = (typed: TypedTimes, before: TypedTimes): boolean =>
  typed.allDay !== before.allDay ||
  typed.date !== before.date ||
  (!typed.allDay && (typed.startTime !== before.startTime || typed.endTime !== before.endTime));

/** The new times, where they are others than before. */
export function changedTimes(before: EventTimes, typed: TypedTimes): EventTimes | undefined {
  return hasChanged(typed, toTypedTimes(before)) ? fromTypedTimes(typed, before) : undefined;
}

/**
 * Keeps an event's length while its start is typed. The two times alone tell the length, unless an event already went
 * on past midnight: only such a one may do so again.
 */
export function lengthKeeper(before: EventTimes | null) {
  const span = before && !before.all_day ? eventSpan(before) : null;
  const mayPassMidnight = span !== null && isOvernight(span);
  return {
    /** In minutes; null where the times tell none. */
    lengthOf(start: string, end: string): number | null {
      if (!start || !end) return null;
      // No field says 24:00.
      const length = (end === "23:59" ? dayMinutes : minutesOfTime(end)) - minutesOfTime(start);
      if (length > 0) return length;
      return mayPassMidnight ? length + dayMinutes : null;
    },
    endAfter(start: string, length: number): string {
      const end = minutesOfTime(start) + length;
      return timeOfMinutes(mayPassMidnight ? end % dayMinutes : end);
    },
  };
}
