/*
 * Draws the timed events of several days as columns of blocks, with a line at the current time.
 * One `useEventDrag` serves all columns, so an event can be dragged from one day to another. Each
 * `DayColumn` lays out its own events, puts the dragged one into the result, and hands each place
 * back to `DayColumns` to draw as an `EventBlock`.
 */
import { type CSSProperties, type ReactNode, type RefObject, useMemo, useRef } from "react";
import { dateKey, minutesOfTime, type Span, timeKey } from "~/client/shared/times";
import { useMinute } from "~/client/shared/use-minute";
import { mergeClasses } from "~/client/ui/classes";
import { useArrowStops } from "~/client/ui/use-arrow-stops";
import { type CalendarEvent, eventKey } from "../calendar-api";
import type { EventsByDay } from "../events/event-days";
import { EventBlock } from "./event-block";
import { DAY_COLUMN_PX, isSameEvent, layoutDayEvents, pixelsOf, withDragged } from "./place-events";
import { useEventDrag } from "./use-event-drag";

/** Keeps the label of the hour at the top whole. */
export const roomAbovePx = 10;

interface DayColumnsProps {
  days: readonly Date[];
  byDay: EventsByDay;
  /** What scrolls the hours. */
  scroller: RefObject<HTMLElement | null>;
  columns: CSSProperties;
  columnLook: (day: Date) => string;
  /**
   * `EventBlock` leaves this out when it compares props, so a block keeps the handler from its
   * last drawing.
   */
  onOpen: (event: CalendarEvent) => void;
  onMove: (event: CalendarEvent, span: Span) => void;
}

/** The events among the hours. Of the whole grid, only this is drawn anew while one is dragged. */
export function DayColumns({ days, byDay, scroller, columns, columnLook, onOpen, onMove }: DayColumnsProps) {
  const stops = useArrowStops();
  const hours = useRef<HTMLDivElement>(null);
  const drag = useEventDrag(scroller, hours, onMove);
  // The room above is added to the height as well as to the padding: 10 + 24 × 48 = 1162 px, which
  // leaves the full 1152 px for the hours when sizes include padding.
  return (
    <div
      {...stops}
      ref={hours}
      className="grid outline-none"
      style={{ ...columns, paddingTop: roomAbovePx, height: roomAbovePx + DAY_COLUMN_PX }}
    >
      {days.map((day) => (
        <DayColumn
          key={dateKey(day)}
          day={day}
          events={byDay.get(dateKey(day)) ?? []}
          dragged={drag.live}
          className={columnLook(day)}
        >
          {(place) => (
            <EventBlock
              place={place}
              day={day}
              isDragged={drag.live !== null && isSameEvent(drag.live.event, place.event)}
              drag={drag}
              onOpen={onOpen}
            />
          )}
        </DayColumn>
      ))}
    </div>
  );
}

interface DayColumnProps {
  day: Date;
  events: readonly CalendarEvent[];
  dragged: ReturnType<typeof useEventDrag>["live"];
  className: string;
  /**
   * A function, so that the column can decide the places without knowing about dragging handlers
   * or opening.
   */
  children: (place: ReturnType<typeof layoutDayEvents>[number]) => ReactNode;
}

function DayColumn({ day, events, dragged, className, children }: DayColumnProps) {
  const now = new Date(useMinute());
  // Kept apart from the drag, so that pointer moves don't compute the lanes again.
  const layout = useMemo(() => layoutDayEvents(events, day), [events, day]);
  // The dragged event keeps the lane it had in this column, or takes the full width in a column it
  // newly enters. The other blocks stay where they are until the events themselves change.
  const places = dragged ? withDragged(layout, dragged, day) : layout;
  // The line for the current time is drawn only in today's column: at 09:30, 570 minutes give 570
  // / 60 × 48 = 456 px from the top.
  return (
    <ul
      className={mergeClasses(
        "hour-lines relative before:absolute before:inset-x-0 before:-start-px before:bottom-full before:h-2.5 before:border-border-subtle before:border-s before:bg-inherit",
        className,
      )}
    >
      {places.map((place) => (
        <li key={eventKey(place.event)}>{children(place)}</li>
      ))}
      {dateKey(day) === dateKey(now) && (
        <li
          aria-hidden
          className="pointer-events-none absolute inset-x-0 z-10 h-0.5 -translate-y-px bg-destructive"
          style={{ top: pixelsOf(minutesOfTime(timeKey(now))) }}
        >
          <span className="absolute -start-1 -top-0.75 size-2 rounded-full bg-destructive" />
        </li>
      )}
    </ul>
  );
}
