import { type RefObject, useEffect, useState } from "react";
import { scrollerAround } from "./scroller-around";

/** Calls back whenever an element comes into view, or that near to it, until the function that it returns is called. */
export const watchSight = (element: Element, onSeen: () => void, withinPx?: number): (() => void) =>
  followSight(element, (isSeen) => isSeen && onSeen(), withinPx);

/** Whether an element is in view, or that near to it. */
export function useSight(elementRef: RefObject<Element | null>, withinPx?: number): boolean {
  const [isSeen, setSeen] = useState(false);
  useEffect(() => {
    if (elementRef.current) return followSight(elementRef.current, setSeen, withinPx);
  }, [elementRef, withinPx]);
  return isSeen;
}

function followSight(element: Element, onChange: (isSeen: boolean) => void, withinPx = 0): () => void {
  const sight = new IntersectionObserver(
    // It may have come and gone since it was last told of.
    (changes) => onChange(changes.at(-1)?.isIntersecting ?? false),
    { root: scrollerAround(element), rootMargin: `${withinPx}px 0px` },
  );
  sight.observe(element);
  return () => sight.disconnect();
}
