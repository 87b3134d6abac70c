import { z } from "zod";

export const CALENDAR_VIEWS = ["day", "week", "month", "agenda"] as const;
export type CalendarView = (typeof CALENDAR_VIEWS)[number];

/** What the address says of the calendar. The first script of every page knows it, so that it needs nothing else. */
export const calendarSearchSchema = z.object({
  date: z
    .string()
    .regex(/^\d{4}-\d{2}-\d{2}$/)
    .optional()
    .catch(undefined),
  view: z.enum(CALENDAR_VIEWS).optional().catch(undefined),
});
