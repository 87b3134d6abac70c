import { useSearch } from "@tanstack/react-router";
import { addDays, dateKey, parseDateKey, startOfDay } from "~/client/shared/times";
import { useChangeAddress } from "~/client/shared/use-change-address";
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
  const changeAddress = useChangeAddress();
  const { date, view = "month" } = useSearch({ strict: false, select: calendarSearchSchema.parse });
  const selected = startOfDay(parseDateKey(date ?? "") ?? new Date());
  const show = (change: { day?: Date; view?: CalendarView }) =>
    changeAddress({
      ...(change.day && { date: dateKey(change.day) }),
      ...(change.view && { view: change.view }),
    });
  return {
    selected,
    view,
    show,
    step: (direction: 1 | -1) => show({ day: stepDay(view, selected, direction) }),
  };
}
