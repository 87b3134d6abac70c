import { useSearch } from "@tanstack/react-router";
import { addDays, dateKey, rollingDay, startOfDay } from "~/client/shared/times";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { useMinute } from "~/client/shared/use-minute";
import type { CalendarWindow } from "../calendar-api";
import { type CalendarView, calendarSearchSchema } from "../calendar-params";

const DAYS_PER_WEEK = 7;
const MONTH_GRID_ROWS = 6;
export const AGENDA_DAYS = 30;

/** Weeks begin on Monday. */
const startOfWeek = (day: Date): Date => addDays(day, -((day.getDay() + 6) % 7));
const firstOfMonth = (day: Date, months = 0): Date => new Date(day.getFullYear(), day.getMonth() + months, 1);
const daysFrom = (first: Date, count: number): Date[] =>
  Array.from({ length: count }, (_, place) => addDays(first, place));

export const weekDays = (day: Date): Date[] => daysFrom(startOfWeek(day), DAYS_PER_WEEK);

/** Always six weeks, with the days of the months before and after. */
export const monthDays = (day: Date): Date[] =>
  daysFrom(startOfWeek(firstOfMonth(day)), MONTH_GRID_ROWS * DAYS_PER_WEEK);

export const shownDays: Record<CalendarView, (day: Date) => Date[]> = {
  day: (day) => [day],
  week: weekDays,
  month: monthDays,
  agenda: (day) => daysFrom(day, AGENDA_DAYS),
};

/** The days that a view shows, as they are asked for. */
export function windowOf(view: CalendarView, day: Date): CalendarWindow {
  const days = shownDays[view](day);
  return { from: days[0] ?? day, to: addDays(days.at(-1) ?? day, 1) };
}

function stepDay(view: CalendarView, day: Date, direction: 1 | -1): Date {
  if (view === "month") return firstOfMonth(day, direction);
  return addDays(day, direction * (view === "week" ? DAYS_PER_WEEK : 1));
}

/** The selected day and the view live in the address; changing them adds nothing to the history. */
export function useCalendarAddress() {
  const show = useChangeAddress();
  const { date = "", view = "month" } = useSearch({ strict: false, select: calendarSearchSchema.parse });
  // Midnight passes, and laptops travel, while the calendar is open.
  useMinute();
  const readDay = () => rollingDay(date) ?? startOfDay(new Date());
  return {
    selected: readDay(),
    view,
    show,
    step: (direction: 1 | -1, by = view) => show({ date: dateKey(stepDay(by, readDay(), direction)) }),
  };
}
