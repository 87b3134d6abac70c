import { scrollerAround } from "./scroller-around";

/** Calls back whenever an element comes into view, or that near to it, until the function that it returns is called. */
export function watchSight(element: Element, onSeen: () => void, withinPx = 0): () => void {
  const sight = new IntersectionObserver(
    // It may have come and gone since it was last told of.
    (changes) => {
      if (changes.at(-1)?.isIntersecting) onSeen();
    },
    { root: scrollerAround(element), rootMargin: `${withinPx}px 0px` },
  );
  sight.observe(element);
  return () => sight.disconnect();
}
