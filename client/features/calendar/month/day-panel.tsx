/*
 * Lists the events of the selected day under a heading with its date and buttons that step to the
 * day before or after. The day comes from useCalendarAddress and the events from the parent, so
 * the two meet only through the dateKey.
 */
import { formatLongDay } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { dateKey } from "~/client/shared/times";
import type { CalendarEvent } from "../calendar-api";
import { DayEvents } from "../events/agenda-list";
import type { EventsByDay } from "../events/event-days";
import { useCalendarAddress } from "../toolbar/calendar-search";
import { StepButtons } from "../toolbar/step-buttons";

interface DayPanelProps {
  /**
   * Must cover the selected day: a day missing from it reads as empty.
   */
  byDay: EventsByDay;
  onEdit: (event: CalendarEvent) => void;
}

/** The selected day of a month: beside it, and below where there is no room. */
export function CalendarDayPanel({ byDay, onEdit }: DayPanelProps) {
  const { t } = useTranslation("calendar");
  // step is called with "day", so these buttons ask for a single day although a month is on show.
  const { selected, step } = useCalendarAddress();
  const events = byDay.get(dateKey(selected)) ?? [];
  // The heading is a polite live region, so a screen reader hears the new date after a step. Its
  // fixed id names the section, which allows one such panel per page.
  return (
    <section
      aria-labelledby="calendar-day"
      className="flex shrink-0 flex-col border-border-subtle max-xl:border-t max-xl:pb-8 xl:w-88 xl:overflow-y-auto xl:border-s"
    >
      <div className="flex h-15 shrink-0 items-center justify-between gap-2 bg-surface-app px-4 md:px-6 xl:sticky xl:top-0 xl:z-10 xl:pe-3">
        <h2 id="calendar-day" aria-live="polite" className="min-w-0 truncate font-medium text-row-title">
          {formatLongDay(selected)}
        </h2>
        <StepButtons
          previous={t("toolbar.prevDay")}
          next={t("toolbar.nextDay")}
          onStep={(direction) => step(direction, "day")}
        />
      </div>
      <div className="px-1 md:px-3">
        {events.length > 0 ? (
          <DayEvents events={events} onEdit={onEdit} />
        ) : (
          <p className="px-3 py-2 text-muted text-subtitle">{t("day.empty")}</p>
        )}
      </div>
    </section>
  );
}
