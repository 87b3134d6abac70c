/*
 * Reckoning with times. Times without a zone are those of the device, read at each use, because laptops travel; days
 * go by the calendar, never by 24 hours, since some days are longer. A time that clocks skip moves on by the gap, and
 * of two equal ones the first counts.
 */

/** From one moment to a later one. */
export type Span = { start: Date; end: Date };

export const minuteMs = 60_000;
export const dayMinutes = 24 * 60;
const shortestStretchMs = 15 * minuteMs;

export const twoDigits = (value: number) => String(value).padStart(2, "0");

/** A day as "2026-10-14". */
export const dateKey = (date: Date): string =>
  `${String(date.getFullYear()).padStart(4, "0")}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;

/** A time of day as "09:30". */
export const timeKey = (date: Date): string =>
  `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;

/** The beginning of a day that is written as "2026-10-14"; null for anything else. */
export function parseDateKey(text: string): Date | null {
  const day = rollingDay(text);
  return day && dateKey(day) === text ? day : null;
}

/** The same, where days that a month doesn't have are those after its end. */
export function rollingDay(text: string): Date | null {
  const [, year, month, day] = (/^(\d{4})-(\d{2})-(\d{2})$/.exec(text) ?? []).map(Number);
  return year === undefined || month === undefined ? null : new Date(year, month - 1, day);
}

export const startOfDay = (date: Date): Date => addDays(date, 0);

/** The beginning of the day so many days later. */
export const addDays = (date: Date, days: number): Date =>
  new Date(date.getFullYear(), date.getMonth(), date.getDate() + days);

/** How many days of the calendar lie between two moments. */
export const daysBetween = (from: Date, to: Date): number =>
  (Date.UTC(to.getFullYear(), to.getMonth(), to.getDate()) -
    Date.UTC(from.getFullYear(), from.getMonth(), from.getDate())) /
  (dayMinutes * minuteMs);

/** The whole hours until a moment, the nearest number of them and at least one. */
export const hoursUntil = (moment: string, now: number): number =>
  Math.max(1, Math.round((Date.parse(moment) - now) / 3_600_000));

/** Such as "2026-10-14T09:30:00+04:00". */
export function toLocalIsoWithOffset(date: Date): string {
  const offset = -date.getTimezoneOffset();
  const zone = `${twoDigits(Math.floor(Math.abs(offset) / 60))}:${twoDigits(Math.abs(offset) % 60)}`;
  const time = `${timeKey(date)}:${twoDigits(date.getSeconds())}`;
  return `${dateKey(date)}T${time}${offset < 0 ? "-" : "+"}${zone}`;
}

/** A time such as "09:30" on the day of a date. */
export function timeOnDay(day: Date, time: string): Date {
  const [hours, minutes] = time.split(":").map(Number);
  return new Date(day.getFullYear(), day.getMonth(), day.getDate(), hours, minutes);
}

/** Moves what the clock shows at the start, and keeps the length. */
export function moveSpan({ start, end }: Span, by: { days?: number; minutes?: number }): Span {
  const moved = new Date(
    start.getFullYear(),
    start.getMonth(),
    start.getDate() + (by.days ?? 0),
    start.getHours(),
    start.getMinutes() + (by.minutes ?? 0),
    start.getSeconds(),
  );
  return { start: moved, end: new Date(moved.getTime() + end.getTime() - start.getTime()) };
}

/** Ends at another time, but not at once. */
export const stretchSpan = ({ start }: Span, end: Date): Span => ({
  start,
  end: new Date(Math.max(end.getTime(), start.getTime() + shortestStretchMs)),
});

/**
 * What somebody typed as a day and two times. An event that ended on a later day before may do so again: a short one
 * ends at the first such time after its start, another keeps its number of days.
 */
export function typedSpan(day: Date, from: string, to: string, before?: Span): Span {
  const start = timeOnDay(day, from);
  return { start, end: typedEnd(start, day, from, to, before) };
}

/** Goes on past midnight, for less than a day. */
export const isOvernight = ({ start, end }: Span): boolean =>
  daysBetween(start, end) > 0 && end.getTime() - start.getTime() < dayMinutes * minuteMs;

function typedEnd(start: Date, day: Date, from: string, to: string, before?: Span): Date {
  const daysBefore = before ? daysBetween(before.start, before.end) : 0;
  if (before && daysBefore > 0) {
    const days = isOvernight(before) ? Number(to <= from) : daysBefore;
    if (days > 0) return timeOnDay(addDays(day, days), to);
  }
  const end = timeOnDay(day, to);
  if (end > start) return end;
  // Clocks skipped the hour in which it would have ended.
  return new Date(start.getTime() + minutesOfTime(to) * minuteMs - minutesOfTime(from) * minuteMs);
}

/** Minutes since midnight of a time such as "09:30". */
export function minutesOfTime(time: string): number {
  const [hours = 0, minutes = 0] = time.split(":").map(Number);
  return hours * 60 + minutes;
}
