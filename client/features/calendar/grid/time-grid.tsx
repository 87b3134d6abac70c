/*
 * Draws one day or several as columns of hours beneath a head that holds the day buttons and the
 * whole-day events. The head, the whole-day lists and DayColumns share one column template and one
 * look, so their edges line up. One element scrolls both ways: the layout effects set its position
 * before the browser paints, and DayColumns receives its ref. The parent keeps the selected day,
 * and choosing a day, opening an event and moving one are all passed up to it.
 */
import { useLayoutEffect, useRef } from "react";
import { formatNumber, formatShortWeekday, formatWallTime } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { dateKey, type Span } from "~/client/shared/times";
import { useMinute } from "~/client/shared/use-minute";
import { timeOfMinutes } from "~/client/shared/wall-clock";
import { focusRingInsideClass, mergeClasses } from "~/client/ui/classes";
import { useArrowStops } from "~/client/ui/use-arrow-stops";
import { type CalendarEvent, eventKey } from "../calendar-api";
import { EventChip } from "../events/event-chip";
import type { EventsByDay } from "../events/event-days";
import { useEventRights } from "../events/use-event-rights";
import { DayColumns, roomAbovePx } from "./day-columns";
import { DAY_COLUMN_PX, HOUR_ROW_PX } from "./place-events";

/**
 * The hour the grid is first scrolled to. Earlier hours stay reachable by scrolling up.
 */
const FIRST_VISIBLE_HOUR = 8;
/**
 * Runs from 0 to 23. The labels leave out 0, since each is centred on its line and midnight's
 * would straddle the top edge. Hour 13 becomes 13 * 60 = 780 minutes before it is formatted, and
 * stands 13 rows below roomAbovePx.
 */
const hours = Array.from({ length: 24 }, (_, hour) => hour);

interface TimeGridProps {
  /**
   * Its length chooses the layout: one entry gives a single wide column, more than one gives the
   * week's.
   */
  days: readonly Date[];
  selected: Date;
  /**
   * Looked up by dateKey. A day without an entry counts as a day without events.
   */
  byDay: EventsByDay;
  /**
   * Receives the dateKey of the day, not a Date.
   */
  onSelectDay: (date: string) => void;
  onOpen: (event: CalendarEvent) => void;
  onMove: (event: CalendarEvent, span: Span) => void;
}

/** Tells what scrolls how much of it the names of the days cover. They grow with the events of whole days. */
function noteHead(head: HTMLElement | null) {
  // Being defined outside the component, this ref callback keeps its identity, so React does not
  // detach and observe again on each render.
  if (!head) return;
  const scroller = head.closest<HTMLElement>("[data-hours]");
  // The observer also reports once when it starts to observe, which sets the first value.
  // offsetHeight takes in padding and border, so the height is what the head really covers.
  const sizes = new ResizeObserver(() =>
    scroller?.style.setProperty("--days-head", `${head.offsetHeight}px`),
  );
  sizes.observe(head);
  // React runs this when the head leaves the page. Without it the observer would outlive the grid.
  return () => sizes.disconnect();
}

/** The hours of a day or of a week. Narrow windows scroll a week sideways; hours and names of days stay in place. */
export function CalendarTimeGrid({ days, selected, byDay, onSelectDay, onOpen, onMove }: TimeGridProps) {
  const { t } = useTranslation("calendar");
  const scroller = useRef<HTMLDivElement>(null);
  const stops = useArrowStops();
  const { canOpen } = useEventRights();
  // Only its date is used here, to mark today's button.
  const now = new Date(useMinute());
  const isWeek = days.length > 1;

  // Runs on mount and when the grid changes between one day and several. Going from one week to
  // the next leaves the reader at the hour they had scrolled to, as long as the grid stays
  // mounted.
  useLayoutEffect(() => {
    // The head takes up its own height in the flow, so scrolling by eight rows brings the line of
    // hour 8 to roomAbovePx below the head, and its label is not cut off.
    if (isWeek !== undefined) scroller.current?.scrollTo({ top: FIRST_VISIBLE_HOUR * HOUR_ROW_PX });
  }, [isWeek]);

  // A string, so that the effect below runs when the day changes and not whenever a new Date for
  // the same day is passed.
  const selectedKey = dateKey(selected);
  useLayoutEffect(() => {
    // Finds the button by its data-day, which is made with the same dateKey. A single day gives
    // false and a day outside the grid gives null; both leave the scroll position alone.
    const name = isWeek && scroller.current?.querySelector(`[data-day="${selectedKey}"]`);
    // The button's scroll margin is as wide as the narrow column of hours, so the day stops beside
    // that column instead of under it.
    if (name) name.scrollIntoView({ inline: "start", block: "nearest" });
  }, [isWeek, selectedKey]);

  // Seven columns of at least 6.5rem need 45.5rem, and a window with less room scrolls sideways. A
  // single day may shrink freely and so needs no such scrolling.
  const columns = { gridTemplateColumns: `repeat(${days.length}, minmax(${isWeek ? "6.5rem" : "0"}, 1fr))` };
  // The selected day is tinted only among several; with one day the tint would cover the whole
  // grid and tell nothing.
  const columnLook = (day: Date) =>
    mergeClasses(
      "min-w-0 border-border-subtle border-s",
      isWeek && dateKey(day) === selectedKey && "bg-surface-hover/60",
    );

  // The layers depend on their order: the corner (z-30) sticks both ways and lies over the head
  // (z-20), which lies over the hours (z-10). The data-hours attribute is what noteHead searches
  // for, so the two must change together. The fade at the bottom ignores the pointer, and events
  // under it can still be pressed.
  return (
    <div
      ref={scroller}
      data-hours
      className="relative min-h-80 flex-1 overflow-auto overscroll-contain md:max-h-[calc(60dvh+6rem)]"
    >
      <div className="grid w-full min-w-max grid-cols-[3.5rem_1fr] pe-3 md:min-w-0 md:grid-cols-[5rem_1fr]">
        <div
          aria-hidden
          className="sticky start-0 top-0 z-30 flex items-start border-border-default border-b bg-surface-app ps-4 pt-13 pb-1 text-muted text-xs leading-4 md:whitespace-nowrap md:ps-6 rtl:text-2xs [&:lang(ru)]:text-2xs"
        >
          {t("event.allDay")}
        </div>
        <div
          {...stops}
          ref={noteHead}
          className="sticky top-0 z-20 flex flex-col border-border-default border-b bg-surface-app outline-none"
        >
          <div className="grid" style={columns}>
            {days.map((day) => {
              const date = dateKey(day);
              const isToday = date === dateKey(now);
              return (
                <button
                  key={date}
                  type="button"
                  data-stop
                  data-day={date}
                  tabIndex={-1}
                  aria-pressed={date === selectedKey}
                  aria-current={isToday ? "date" : undefined}
                  onClick={() => onSelectDay(date)}
                  className={mergeClasses(
                    focusRingInsideClass,
                    columnLook(day),
                    "relative flex h-12 scroll-ms-14 items-baseline gap-2 rounded-t-lg border-s-transparent px-2.5 pt-3 text-start hover:bg-surface-hover",
                  )}
                >
                  <span className="text-muted text-subtitle">{formatShortWeekday(day)}</span>
                  <span className="font-medium text-lg tabular-nums leading-none">
                    {formatNumber(day.getDate())}
                  </span>
                  {isToday && (
                    <span
                      aria-hidden
                      className="absolute start-10 bottom-0.5 size-1.5 rounded-full bg-destructive"
                    />
                  )}
                </button>
              );
            })}
          </div>
          <div className="grid max-h-18 grow overflow-y-auto" style={columns}>
            {days.map((day) => (
              <ul
                key={dateKey(day)}
                aria-label={t("event.allDay")}
                className={mergeClasses(columnLook(day), "flex min-h-6 flex-col gap-0.5 px-0.5 pb-1")}
              >
                {(byDay.get(dateKey(day)) ?? [])
                  .filter((event) => event.all_day)
                  .map((event) => (
                    <li key={eventKey(event)}>
                      <EventChip event={event} onOpen={canOpen(event) ? () => onOpen(event) : undefined} />
                    </li>
                  ))}
              </ul>
            ))}
          </div>
        </div>
        <div
          aria-hidden
          className="sticky start-0 z-10 bg-surface-app text-muted text-xs tabular-nums"
          style={{ height: roomAbovePx + DAY_COLUMN_PX }}
        >
          {hours.slice(1).map((hour) => (
            <span
              key={hour}
              className="absolute start-4 -translate-y-1/2 md:start-6"
              style={{ top: roomAbovePx + hour * HOUR_ROW_PX }}
            >
              {formatWallTime(timeOfMinutes(hour * 60))}
            </span>
          ))}
        </div>
        <DayColumns
          days={days}
          byDay={byDay}
          scroller={scroller}
          columns={columns}
          columnLook={columnLook}
          onOpen={onOpen}
          onMove={onMove}
        />
      </div>
      <div
        aria-hidden
        className="pointer-events-none sticky start-0 bottom-0 z-10 h-8 bg-linear-to-t from-surface-app"
      />
    </div>
  );
}
