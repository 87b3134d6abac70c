/*
 * Draws the weeks around the selected day as a grid of seven columns and six rows, with a row of
 * weekday names on top. MonthGrid works out the days and what holds for each, and MonthCell draws
 * one day from that. Selecting a day and opening an event are separate actions, and both go up to
 * the parent. Wide windows show event chips, narrow ones only dots in the colours of the
 * categories.
 */
import { formatDayAndMonth, formatNumber, formatShortWeekday } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { dateKey } from "~/client/shared/times";
import { useMinute } from "~/client/shared/use-minute";
import { focusRingInsideClass, mergeClasses } from "~/client/ui/classes";
import { useArrowStops } from "~/client/ui/use-arrow-stops";
import { type CalendarEvent, eventKey, isOwnEvent } from "../calendar-api";
import { CategoryDot } from "../events/category-dot";
import { eventCategoryOf } from "../events/event-category";
import { EventChip } from "../events/event-chip";
import type { EventsByDay } from "../events/event-days";
import { useEventRights } from "../events/use-event-rights";
import { monthDays } from "../toolbar/calendar-search";

/**
 * Limits chips and dots alike. The events beyond it are counted, not drawn.
 */
const MONTH_CELL_MAX_EVENTS = 3;

interface MonthGridProps {
  selected: Date;
  byDay: EventsByDay;
  /**
   * Receives the dateKey of the day, also for days of the neighbouring months.
   */
  onSelectDay: (date: string) => void;
  onOpen: (event: CalendarEvent) => void;
}

export function MonthGrid({ selected, byDay, onSelectDay, onOpen }: MonthGridProps) {
  // The day buttons have tabIndex -1 and are marked with data-stop, so reaching them by keyboard
  // rests on these props of the surrounding grid.
  const stops = useArrowStops();
  const today = dateKey(new Date(useMinute()));
  // The first seven also supply the weekday names, so the names follow whatever day the weeks
  // begin with.
  const days = monthDays(selected);
  return (
    <div className="flex min-w-0 flex-1 shrink-0 flex-col">
      <div aria-hidden className="grid grid-cols-7 border-border-default border-b">
        {days.slice(0, 7).map((day) => (
          <span
            key={day.getDay()}
            className="h-7 truncate ps-2.5 text-faint text-xs rtl:max-md:ps-2 rtl:max-md:text-2xs"
          >
            {formatShortWeekday(day)}
          </span>
        ))}
      </div>
      <div {...stops} className="grid min-h-96 flex-1 md:min-h-144 grid-cols-7 grid-rows-6 outline-none">
        {days.map((day) => {
          // One key serves for today, for the selection and for the lookup of events, so the time
          // of day never matters in these comparisons.
          const date = dateKey(day);
          // Comparing the month's number is enough to find outside days, as six weeks cannot reach
          // the same month of another year.
          return (
            <MonthCell
              key={date}
              day={day}
              isOutside={day.getMonth() !== selected.getMonth()}
              isToday={date === today}
              isSelected={date === dateKey(selected)}
              events={byDay.get(date) ?? []}
              onSelect={() => onSelectDay(date)}
              onOpen={onOpen}
            />
          );
        })}
      </div>
    </div>
  );
}

interface MonthCellProps {
  day: Date;
  isOutside: boolean;
  isToday: boolean;
  isSelected: boolean;
  /**
   * All events of the day, not just those that fit: the cell cuts the list itself and needs the
   * full count.
   */
  events: readonly CalendarEvent[];
  onSelect: () => void;
  onOpen: (event: CalendarEvent) => void;
}

/** The day's button and its events lie beside each other: none within another. */
function MonthCell({ day, isOutside, isToday, isSelected, events, onSelect, onOpen }: MonthCellProps) {
  const { t } = useTranslation("calendar");
  const { canOpen } = useEventRights();
  // Takes the first events in the order given, so that order decides which ones are seen.
  const shown = events.slice(0, MONTH_CELL_MAX_EVENTS);
  // Five events give 3 shown and 2 more. With three or fewer this is 0 and the note is left out.
  // The button's label states the full number, since the note is hidden from screen readers and
  // from narrow windows.
  const more = events.length - shown.length;
  // The button fills the cell, and what is drawn after it lies on top. Those layers let the
  // pointer through, so a press on the number, a dot or a gap selects the day. Only the chips take
  // the pointer back. On narrow windows the chips are hidden, and a press anywhere in the cell
  // selects.
  return (
    <div
      className={mergeClasses(
        "relative flex min-w-0 flex-col gap-0.5 overflow-hidden border-border-subtle border-s border-t p-1",
        isOutside && "bg-surface-sidebar/70",
        isSelected && "bg-surface-hover",
      )}
    >
      <button
        type="button"
        data-stop
        tabIndex={-1}
        aria-pressed={isSelected}
        aria-current={isToday ? "date" : undefined}
        aria-label={t("grid.dayLabel", { date: formatDayAndMonth(day), count: events.length })}
        onClick={onSelect}
        className={mergeClasses(focusRingInsideClass, "absolute inset-0")}
      />
      <div
        aria-hidden
        className="pointer-events-none relative -me-0.5 flex h-5 items-center justify-between gap-0.5 ps-1 text-xs tabular-nums"
      >
        <span
          className={mergeClasses(
            isOutside ? "text-faint" : "font-medium text-muted",
            isToday &&
              "-ms-0.5 flex size-5.5 items-center justify-center rounded-full bg-destructive font-semibold text-surface-app",
          )}
        >
          {formatNumber(day.getDate())}
        </span>
        {more > 0 && (
          <bdi className="truncate text-2xs text-faint max-md:hidden">{t("grid.more", { count: more })}</bdi>
        )}
      </div>
      <span aria-hidden className="pointer-events-none relative flex gap-1 px-1 pt-0.5 md:hidden">
        {shown.map((event) => (
          <CategoryDot
            key={eventKey(event)}
            category={eventCategoryOf(event)}
            isOwn={isOwnEvent(event)}
            className="size-1.5"
          />
        ))}
      </span>
      <div className="pointer-events-none relative flex flex-col gap-0.5 *:pointer-events-auto max-md:hidden">
        {shown.map((event) => (
          <EventChip
            key={eventKey(event)}
            event={event}
            onOpen={canOpen(event) ? () => onOpen(event) : undefined}
          />
        ))}
      </div>
    </div>
  );
}
