import { eventSpan, lastMoment } from "~/client/shared/event-times";
import { addDays, dayMinutes, minutesOfTime, type Span, startOfDay, timeKey } from "~/client/shared/times";
import { type CalendarEvent, eventKey } from "../calendar-api";

export const HOUR_ROW_PX = 48;
export const DAY_COLUMN_PX = 24 * HOUR_ROW_PX;
const MIN_EVENT_BLOCK_PX = 18;

export const pixelsOf = (minutes: number): number => (minutes / 60) * HOUR_ROW_PX;

/** Where an event stands in the column of a day. */
export interface EventPlace {
  event: CalendarEvent;
  span: Span;
  top: number;
  height: number;
  /** Where its end is drawn, in minutes since midnight. */
  until: number;
  /** Its lane among those that overlap, and how many there are. */
  lane: number;
  lanes: number;
  /** Whether the event begins or ends in this column. */
  begins: boolean;
  ends: boolean;
}

/**
 * Places by what the clock shows, so that blocks, hour lines and labels agree also on days when clocks change. Where
 * the repeated hour would put the end before the start, the real length is drawn.
 */
function placeSpan({ start, end }: Span, day: Date) {
  const next = addDays(day, 1);
  const begins = start >= day;
  const ends = end <= next;
  const from = begins ? minutesOfTime(timeKey(start)) : 0;
  const clockEnd = ends && end < next ? minutesOfTime(timeKey(end)) : dayMinutes;
  const length = (end.getTime() - Math.max(start.getTime(), day.getTime())) / 60_000;
  const to = clockEnd > from ? clockEnd : Math.min(from + length, dayMinutes);
  const top = pixelsOf(from);
  const height = Math.max(pixelsOf(to - from), MIN_EVENT_BLOCK_PX);
  return { top: Math.min(top, DAY_COLUMN_PX - height), height, until: to, begins, ends };
}

/** Timed events of a day, side by side where they are drawn over each other. */
export function layoutDayEvents(events: readonly CalendarEvent[], day: Date): EventPlace[] {
  const column = startOfDay(day);
  const places = events
    .flatMap((event) => {
      const span = event.all_day ? null : eventSpan(event);
      return span ? [{ event, span, ...placeSpan(span, column), lane: 0, lanes: 1 }] : [];
    })
    .sort((one, other) => one.top - other.top || other.height - one.height);

  let group: EventPlace[] = [];
  let laneEnds: number[] = [];
  const closeGroup = () => {
    for (const place of group) place.lanes = laneEnds.length;
    group = [];
    laneEnds = [];
  };
  for (const place of places) {
    if (place.top >= Math.max(0, ...laneEnds)) closeGroup();
    const free = laneEnds.findIndex((end) => end <= place.top);
    place.lane = free < 0 ? laneEnds.length : free;
    laneEnds[place.lane] = place.top + place.height;
    group.push(place);
  }
  closeGroup();
  return places;
}

export const isSameEvent = (one: CalendarEvent, other: CalendarEvent) => eventKey(one) === eventKey(other);

/** An event at the times that a drag has come to. */
export interface DraggedEvent {
  event: CalendarEvent;
  span: Span;
}

/** A column while an event is dragged, which comes to stand on other days when it goes past midnight. */
export function withDragged(
  places: readonly EventPlace[],
  { event, span }: DraggedEvent,
  day: Date,
): EventPlace[] {
  const isHere = span.start < addDays(day, 1) && lastMoment(span) >= day;
  const isDragged = (place: EventPlace) => isSameEvent(place.event, event);
  const { lane, lanes } = places.find(isDragged) ?? { lane: 0, lanes: 1 };
  const dragged = isHere ? [{ event, span, ...placeSpan(span, day), lane, lanes }] : [];
  // Where it stands already, it stays the same element, which is being held.
  return places.some(isDragged)
    ? places.flatMap((place) => (isDragged(place) ? dragged : place))
    : [...places, ...dragged];
}
