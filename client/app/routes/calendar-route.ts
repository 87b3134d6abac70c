/*
 * Shows the calendar inside the signed-in frame: AppRoute's guard runs first, then the address is
 * read by the calendar's own schema, and code and texts load together.
 */
import { createRoute } from "@tanstack/react-router";
import { screenPaths } from "~/client/base/paths";
import { calendarSearchSchema } from "~/client/features/calendar/calendar-params";
import { AppRoute } from "./app-route";
import { lazyScreen } from "./lazy-screen";

export const AppCalendarRoute = createRoute({
  getParentRoute: () => AppRoute,
  path: screenPaths.calendar,
  validateSearch: calendarSearchSchema,
  component: lazyScreen(
    ["calendar", "circle"],
    async () => (await import("~/client/features/calendar/calendar-screen")).CalendarScreen,
  ),
});
