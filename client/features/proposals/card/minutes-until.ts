import { minuteMs } from "~/client/shared/times";

/** How many minutes are left, the running one included; null where the moment can't be read. */
export function minutesUntil(instant: string, now: number): number | null {
  const left = Math.ceil((Date.parse(instant) - now) / minuteMs);
  return Number.isNaN(left) ? null : Math.max(0, left);
}
