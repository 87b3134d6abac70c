/*
 * Lists the days from a starting date that have events, each as a section with its heading and
 * rows. Days are chosen and their events fetched by `dateKey`, so the map must use the same keys,
 * as `groupEventsByDay` does. An edit goes from the row up through `onEdit`.
 */
import { formatLongDay } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { addDays, dateKey } from "~/client/shared/times";
import { type CalendarEvent, eventKey } from "../calendar-api";
import { AGENDA_DAYS } from "../toolbar/calendar-search";
import type { EventsByDay } from "./event-days";
import { EventRow } from "./event-row";

interface AgendaListProps {
  from: Date;
  byDay: EventsByDay;
  onEdit: (event: CalendarEvent) => void;
  dayCount?: number;
  emptyLabel?: string;
}

/** Day by day, as far as there is anything. */
export function AgendaList({ from, byDay, onEdit, dayCount = AGENDA_DAYS, emptyLabel }: AgendaListProps) {
  const { t } = useTranslation("calendar");
  // Days without events get no heading: with a `dayCount` of 3 and events only on the third day,
  // one section is drawn.
  const days = Array.from({ length: dayCount }, (_, place) => addDays(from, place)).filter((day) =>
    byDay.has(dateKey(day)),
  );
  // Only the days in the window count, so this shows even when `byDay` has events before or after
  // it.
  if (days.length === 0) {
    return <p className="m-auto py-16 text-center text-muted text-sm">{emptyLabel ?? t("agenda.empty")}</p>;
  }
  return (
    <div className="flex w-full max-w-content flex-col gap-8 py-2">
      {days.map((day) => (
        <section key={dateKey(day)} aria-labelledby={`agenda-${dateKey(day)}`}>
          <h2 id={`agenda-${dateKey(day)}`} className="px-3 pb-1 font-medium text-muted text-subtitle">
            {formatLongDay(day)}
          </h2>
          <DayEvents events={byDay.get(dateKey(day)) ?? []} onEdit={onEdit} />
        </section>
      ))}
    </div>
  );
}

interface DayEventsProps {
  events: readonly CalendarEvent[];
  onEdit: (event: CalendarEvent) => void;
}

export function DayEvents({ events, onEdit }: DayEventsProps) {
  return (
    <ul>
      {events.map((event) => (
        <li key={eventKey(event)}>
          <EventRow event={event} onEdit={onEdit} />
        </li>
      ))}
    </ul>
  );
}
