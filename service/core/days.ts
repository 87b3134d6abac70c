import { dayMs } from "./clock";

/* Dates of the calendar, such as "2026-10-14". */

export const daysAfter = (day: string, days: number): string =>
  new Date(Date.parse(day) + days * dayMs).toISOString().slice(0, 10);

export const daysBetween = (day: string, later: string): number =>
  (Date.parse(later) - Date.parse(day)) / dayMs;

/** The first day after another on which offices are open. */
export function nextWorkday(day: string): string {
  const next = daysAfter(day, 1);
  return [0, 6].includes(new Date(next).getUTCDay()) ? nextWorkday(next) : next;
}
