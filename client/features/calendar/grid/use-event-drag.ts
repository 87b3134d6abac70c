import {
  type PointerEvent as ReactPointerEvent,
  type RefObject,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from "react";
import {
  addDays,
  dayMinutes,
  minuteMs,
  minutesOfTime,
  moveSpan,
  type Span,
  stretchSpan,
  timeKey,
  timeOnDay,
} from "~/client/shared/times";
import { timeOfMinutes } from "~/client/shared/wall-clock";
import type { CalendarEvent } from "../calendar-api";
import { type DraggedEvent, type EventPlace, HOUR_ROW_PX } from "./place-events";

const SNAP_MINUTES = 15;
const DRAG_THRESHOLD_PX = 4;
/** A finger that rests this long takes hold; one that moves before scrolls. */
const holdMs = 400;
/** So near to an edge, the hours scroll along. */
const edgePx = 40;
const edgeStepPx = 4;

const minutesIn = (pixels: number) => (pixels / HOUR_ROW_PX) * 60;
const snap = (minutes: number) => Math.round(minutes / SNAP_MINUTES) * SNAP_MINUTES;
const clamp = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most);

type DragMode = "move" | "stretch";

/** The times that a drag has come to. They are what is drawn, and what will be sent. */
export function draggedSpan(
  { span, begins, until }: Pick<EventPlace, "span" | "begins" | "until">,
  day: Date,
  mode: DragMode,
  pixels: number,
): Span {
  const minutes = minutesIn(pixels);
  if (mode === "stretch") {
    const end = clamp(snap(until + minutes), SNAP_MINUTES, dayMinutes);
    return stretchSpan(span, end === dayMinutes ? addDays(day, 1) : timeOnDay(day, timeOfMinutes(end)));
  }
  if (!begins) {
    // It stays under the pointer, in the column where it was taken.
    const before = (span.end.getTime() - day.getTime()) / minuteMs - SNAP_MINUTES;
    const after = (addDays(day, 1).getTime() - span.start.getTime()) / minuteMs - SNAP_MINUTES;
    return moveSpan(span, { minutes: snap(clamp(minutes, -before, after)) });
  }
  const from = minutesOfTime(timeKey(span.start));
  const length = (span.end.getTime() - span.start.getTime()) / minuteMs;
  // What ends on the same day stays on it; what ends later only begins on it.
  const room = from + length <= dayMinutes ? Math.max(length, SNAP_MINUTES) : SNAP_MINUTES;
  const latest = Math.floor((dayMinutes - room) / SNAP_MINUTES) * SNAP_MINUTES;
  return moveSpan(span, { minutes: clamp(snap(from + minutes), 0, latest) - from });
}

const isSame = (one: Span, other: Span): boolean =>
  one.start.getTime() === other.start.getTime() && one.end.getTime() === other.end.getTime();

/**
 * Moves and stretches events by the pointer. A swipe scrolls, a finger that rests drags; Escape and whatever takes the
 * pointer away put the event back.
 */
export function useEventDrag(
  scrollerRef: RefObject<HTMLElement | null>,
  hoursRef: RefObject<HTMLElement | null>,
  onDrop: (event: CalendarEvent, span: Span) => void,
) {
  const [live, setLive] = useState<DraggedEvent | null>(null);
  /** Whether the last press only took hold of an event. Then its end opens nothing. */
  const opensNothing = useRef(false);
  const drop = useEffectEvent(onDrop);
  /** Ends the drag that is under way. */
  const letGo = useRef<() => void>(undefined);
  useEffect(() => () => letGo.current?.(), []);
  const isHolding = useHeldTouch(scrollerRef);

  function begin(press: ReactPointerEvent<HTMLElement>, place: EventPlace, day: Date, mode: DragMode) {
    opensNothing.current = mode === "stretch";
    const [scroller, hours] = [scrollerRef.current, hoursRef.current];
    if (press.button !== 0 || !scroller || !hours) return;
    press.stopPropagation();
    letGo.current?.();
    const { event } = place;
    let pointerY = press.clientY;
    /** Hours move below the pointer: when they are scrolled, and when events of whole days come or go above them. */
    const amongHours = () => pointerY - hours.getBoundingClientRect().top;
    let from = { pointerY, amongHours: amongHours() };
    let span: Span | null = null;
    let frame = 0;

    const watch = new AbortController();
    const { signal } = watch;
    const isTouch = press.pointerType === "touch";
    isHolding.current = !isTouch;
    const takeHold = () => {
      isHolding.current = true;
      from = { pointerY, amongHours: amongHours() };
      setLive({ event, span: place.span });
    };
    const hold = isTouch ? setTimeout(takeHold, holdMs) : undefined;

    const follow = () => {
      const isDrag = span || Math.abs(pointerY - from.pointerY) >= DRAG_THRESHOLD_PX;
      if (!isHolding.current || !isDrag) return;
      opensNothing.current = true;
      const next = draggedSpan(place, day, mode, amongHours() - from.amongHours);
      if (span && isSame(span, next)) return;
      span = next;
      setLive({ event, span });
    };
    const followPointer = ({ pointerId, clientY }: PointerEvent) => {
      if (pointerId !== press.pointerId) return;
      pointerY = clientY;
      follow();
    };
    const keepUp = () => {
      const { top, bottom } = scroller.getBoundingClientRect();
      const step = pointerY < top + edgePx ? -edgeStepPx : pointerY > bottom - edgePx ? edgeStepPx : 0;
      if (span && step !== 0) scroller.scrollTop += step;
      follow();
      frame = requestAnimationFrame(keepUp);
    };
    const end = () => {
      watch.abort();
      clearTimeout(hold);
      cancelAnimationFrame(frame);
      isHolding.current = false;
      setLive(null);
    };
    letGo.current = end;

    const listen = { signal, capture: true };
    window.addEventListener("pointermove", followPointer, listen);
    window.addEventListener(
      "pointerup",
      (up) => {
        if (up.pointerId !== press.pointerId) return;
        followPointer(up);
        end();
        if (span && !isSame(span, place.span)) drop(event, span);
      },
      listen,
    );
    window.addEventListener("pointercancel", end, listen);
    window.addEventListener(
      "keydown",
      (key) => {
        if (key.key !== "Escape" || !span) return;
        key.preventDefault();
        key.stopPropagation();
        end();
      },
      listen,
    );
    frame = requestAnimationFrame(keepUp);
  }

  return { live, begin, opensNothing };
}

/**
 * Once the finger has taken hold, its moves no longer scroll. Browsers ask only who listened before the finger came
 * down.
 */
function useHeldTouch(scrollerRef: RefObject<HTMLElement | null>) {
  const isHolding = useRef(false);
  useEffect(() => {
    const scroller = scrollerRef.current;
    const hold = (touch: TouchEvent) => isHolding.current && touch.preventDefault();
    scroller?.addEventListener("touchmove", hold, { passive: false });
    return () => scroller?.removeEventListener("touchmove", hold);
  }, [scrollerRef]);
  return isHolding;
}
