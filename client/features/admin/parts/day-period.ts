import { dateKey, parseDateKey } from "~/client/shared/times";

/** From one day to another, both included. Without a last day it goes on until today. */
export type DayPeriod = { from?: string | undefined; to?: string | undefined };

/** No record is older. A year that is still being typed, such as 0020, is. */
export const firstDay = "2000-01-01";

const isDay = (text: string): boolean => text >= firstDay && parseDateKey(text) !== null;

/**
 * The period that an address names. Whatever is wrong with it, it counts as absent as a whole: half of it would be
 * another period than somebody had in mind.
 */
export function readDayPeriod({ from, to }: DayPeriod, today = dateKey(new Date())): DayPeriod {
  if (from === undefined || !isDay(from) || (to !== undefined && !isDay(to))) return {};
  const last = to === undefined || to > today ? today : to;
  if (from > last) return {};
  return to === last ? { from, to } : { from };
}
