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
  minutesOfTime,
  moveSpan,
  type Span,
  stretchSpan,
  timeKey,
  timeOnDay,
} from "~/client/shared/times";
import { timeOfMinutes } from "~/client/shared/wall-clock";
import { type CalendarEvent, eventKey } from "../calendar-api";
import { type EventPlace, HOUR_ROW_PX } from "./place-events";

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
  if (!begins) return moveSpan(span, { minutes: snap(minutes) });
  const from = minutesOfTime(timeKey(span.start));
  const length = (span.end.getTime() - span.start.getTime()) / 60_000;
  // What ends on the same day stays on it; what ends later only begins on it.
  const room = from + length <= dayMinutes ? Math.max(length, SNAP_MINUTES) : SNAP_MINUTES;
  const latest = Math.floor((dayMinutes - room) / SNAP_MINUTES) * SNAP_MINUTES;
  return moveSpan(span, { minutes: clamp(snap(from + minutes), 0, latest) - from });
}

const isSame = (one: Span, other: Span): boolean =>
  one.start.getTime() === other.start.getTime() && one.end.getTime() === other.end.getTime();

interface LiveDrag {
  key: string;
  span: Span;
}

/**
 * Moves and stretches events by the pointer. A swipe scrolls, a finger that rests drags; Escape and whatever takes the
 * pointer away put the event back.
 */
export function useEventDrag(
  scrollerRef: RefObject<HTMLElement | null>,
  onDrop: (event: CalendarEvent, span: Span) => void,
) {
  const [live, setLive] = useState<LiveDrag | null>(null);
  /** The press that ends a drag opens nothing. */
  const hasDragged = useRef(false);
  const drop = useEffectEvent(onDrop);
  /** Ends the drag that is under way. */
  const letGo = useRef<() => void>(undefined);
  useEffect(() => () => letGo.current?.(), []);
  const isHolding = useHeldTouch(scrollerRef);

  function begin(press: ReactPointerEvent<HTMLElement>, place: EventPlace, day: Date, mode: DragMode) {
    hasDragged.current = false;
    const scroller = scrollerRef.current;
    if (press.button !== 0 || !scroller) return;
    press.stopPropagation();
    letGo.current?.();
    const startY = press.clientY + scroller.scrollTop;
    const isTouch = press.pointerType === "touch";
    isHolding.current = !isTouch;
    let pointerY = press.clientY;
    let span: Span | null = null;
    let frame = 0;

    const watch = new AbortController();
    const { signal } = watch;
    const takeHold = () => {
      isHolding.current = true;
      setLive({ key: eventKey(place.event), span: place.span });
    };
    const hold = isTouch ? setTimeout(takeHold, holdMs) : undefined;

    const follow = () => {
      const distance = pointerY + scroller.scrollTop - startY;
      if (!span && Math.abs(distance) < DRAG_THRESHOLD_PX) return;
      hasDragged.current = true;
      span = draggedSpan(place, day, mode, distance);
      setLive({ key: eventKey(place.event), span });
    };
    const scrollAtEdges = () => {
      const { top, bottom } = scroller.getBoundingClientRect();
      const step = pointerY < top + edgePx ? -edgeStepPx : pointerY > bottom - edgePx ? edgeStepPx : 0;
      if (span && step !== 0) {
        scroller.scrollTop += step;
        follow();
      }
      frame = requestAnimationFrame(scrollAtEdges);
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
    window.addEventListener(
      "pointermove",
      (move) => {
        if (move.pointerId !== press.pointerId || !isHolding.current) return;
        pointerY = move.clientY;
        follow();
      },
      listen,
    );
    window.addEventListener(
      "pointerup",
      (up) => {
        if (up.pointerId !== press.pointerId) return;
        end();
        if (span && !isSame(span, place.span)) drop(place.event, span);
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
    frame = requestAnimationFrame(scrollAtEdges);
  }

  return { live, begin, hasDragged };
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
