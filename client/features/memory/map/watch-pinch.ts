import type { Point } from "./layout-map";

/** Where two fingers lie, in the window. */
interface Grip {
  middle: Point;
  distance: number;
}

/** Tells how two fingers have moved since the last time. What a single finger does is the page's. */
export function watchPinch(element: HTMLElement, onPinch: (before: Grip, now: Grip) => void): () => void {
  let before: Grip | null = null;
  const note = (event: TouchEvent) => {
    const now = gripOf(event, element);
    if (now) event.preventDefault();
    if (now && before) onPinch(before, now);
    before = now;
  };
  const moments = ["touchstart", "touchmove", "touchend", "touchcancel"] as const;
  for (const moment of moments) element.addEventListener(moment, note, { passive: false });
  return () => {
    for (const moment of moments) element.removeEventListener(moment, note);
  };
}

function gripOf({ touches }: TouchEvent, element: HTMLElement): Grip | null {
  const [one, other] = touches;
  if (!one || !other || touches.length > 2) return null;
  const { left, top } = element.getBoundingClientRect();
  return {
    middle: { x: (one.clientX + other.clientX) / 2 - left, y: (one.clientY + other.clientY) / 2 - top },
    distance: Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY),
  };
}
