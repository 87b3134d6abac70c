import { useMemo } from "react";
import { queryClient } from "~/client/base/query-cache";
import { type CalendarEvent, calendarEventsOptions, useCalendarEvents } from "./calendar-api";
import type { CalendarView } from "./calendar-params";
import { groupEventsByDay } from "./events/event-days";
import { windowOf } from "./toolbar/calendar-search";

const noEvents: CalendarEvent[] = [];

/** The events of the days that a view shows. */
export function useShownEvents(view: CalendarView, day: Date) {
  const { data, isPending, isError, refetch } = useCalendarEvents(windowOf(view, day), {
    query: { placeholderData: () => knownEvents(view, day) },
  });
  const { items = noEvents, providers = [] } = data ?? {};
  const byDay = useMemo(() => groupEventsByDay(items), [items]);
  const connected = providers.filter(({ status }) => status !== "not_connected");
  const isUnconnected = connected.length === 0 && items.length === 0;
  const state = isPending ? "pending" : isError && !data ? "error" : isUnconnected ? "notConnected" : "ready";
  return {
    state,
    byDay,
    providers,
    /** The names of the calendars that there are. */
    connected: connected.map(({ provider }) => provider),
    retry: () => void refetch(),
  };
}

/** A week or a day shows at once when what surrounds it is here already. It is read anew all the same. */
function knownEvents(view: CalendarView, day: Date) {
  const known = (around: CalendarView) =>
    queryClient.getQueryData(calendarEventsOptions(windowOf(around, day)).queryKey);
  if (view === "week") return known("month");
  return view === "day" ? (known("week") ?? known("month")) : undefined;
}
