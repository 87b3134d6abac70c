import { dateKey, parseDateKey, timeKey, timeOnDay } from "~/client/shared/times";

const minuteMs = 60_000;
const stepMs = 15 * minuteMs;
const defaultLeadMs = 60 * minuteMs;
const shortestLeadMs = 2 * minuteMs;

/** A day and a time of it, as two fields hold them. */
export interface TypedTime {
  date: string;
  time: string;
}

/** In an hour, on the next full quarter. */
export function defaultCustomSnooze(now: number): TypedTime {
  const at = new Date(Math.ceil((now + defaultLeadMs) / stepMs) * stepMs);
  return { date: dateKey(at), time: timeKey(at) };
}

/** The instant that was typed, or null where it is none or no longer lies ahead. */
export function customSnoozeInstant({ date, time }: TypedTime, now: number): string | null {
  const day = parseDateKey(date);
  if (!day || time === "") return null;
  const at = timeOnDay(day, time).getTime();
  return at - now >= shortestLeadMs ? new Date(at).toISOString() : null;
}
