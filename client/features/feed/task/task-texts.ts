import {
  formatCalendarDay,
  formatShortDateTime,
  formatTime,
  formatWallDateTime,
} from "~/client/i18n/formats";
import { dateKey } from "~/client/shared/times";

const writtenDue = /^(\d{4}-\d{2}-\d{2})(?:[T ](\d{2}:\d{2}))?/;

/** When a task is due, by the clock of the place where it is due. What names no day stays as it is. */
export function formatTaskDue(due: string): string {
  const [, day, time = "00:00"] = writtenDue.exec(due) ?? [];
  if (!day) return due;
  return time === "00:00" ? formatCalendarDay(day) : formatWallDateTime(day, time);
}

/** When a saved ask was answered: today's by the time alone. */
export function formatAskTime(moment: string | null | undefined, now = new Date()): string {
  const at = new Date(moment ?? "");
  if (!moment || Number.isNaN(at.getTime())) return "";
  return dateKey(at) === dateKey(now) ? formatTime(moment) : formatShortDateTime(moment);
}
