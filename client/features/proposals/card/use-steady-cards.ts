import { type RefObject, useEffect, useLayoutEffect, useRef } from "react";
import { scrollerAround } from "~/client/ui/scroller-around";

const cardSelector = "[data-card]";
/** Long enough to see that another card has come under the pointer. */
const noticeMs = 700;

const cardAt = (target: EventTarget | null) =>
  target instanceof Element ? target.closest<HTMLElement>(cardSelector) : null;

/** What the user has a hand on: a card, and where it stands. */
interface Hold {
  card: HTMLElement;
  top: number;
}

/**
 * Keeps still what the pointer or the focus rests on, while other cards come and go. Where the card itself goes, a
 * press that was meant for it doesn't hit whatever took its place.
 */
export function useSteadyCards(
  listRef: RefObject<HTMLElement | null>,
  /** Whether the list is held in place here. Long ones do that themselves. */
  { scrolls = true } = {},
): void {
  const pointer = useRef<{ x: number; y: number }>(null);
  const hold = useRef<Hold>(null);
  const deafUntil = useRef(0);

  useEffect(() => {
    const list = listRef.current;
    if (!list) return;
    const watch = new AbortController();
    const { signal } = watch;
    const grasp = (card: HTMLElement | null) => {
      hold.current = card && { card, top: card.getBoundingClientRect().top };
    };
    list.addEventListener(
      "pointermove",
      ({ target, clientX, clientY }) => {
        pointer.current = { x: clientX, y: clientY };
        const card = cardAt(target);
        // Whoever goes to another card means that one.
        if (card !== hold.current?.card) deafUntil.current = 0;
        grasp(card);
      },
      { signal, passive: true },
    );
    list.addEventListener(
      "pointerleave",
      () => {
        pointer.current = null;
        grasp(cardAt(document.activeElement));
      },
      { signal },
    );
    list.addEventListener(
      "focusin",
      ({ target }) => {
        const card = cardAt(target);
        if (card && !pointer.current) grasp(card);
      },
      { signal },
    );
    let pressed: EventTarget | null = null;
    document.addEventListener(
      "click",
      ({ detail, target }) => {
        if (detail <= 1) pressed = target;
      },
      { signal, capture: true },
    );
    const rehold = () => grasp(hold.current?.card ?? null);
    document.addEventListener("scroll", rehold, { signal, capture: true, passive: true });
    list.addEventListener(
      "click",
      (event) => {
        const isByPointer = event.detail > 0;
        // The other half of a double click that has closed a dialog was meant for the dialog.
        const isStray = event.detail > 1 && !(pressed instanceof Node && list.contains(pressed));
        if (!isStray && (!isByPointer || performance.now() >= deafUntil.current)) return;
        event.preventDefault();
        event.stopPropagation();
      },
      { signal, capture: true },
    );
    return () => watch.abort();
  }, [listRef]);

  // After every drawing: whatever changed the list has just moved its cards.
  useLayoutEffect(() => {
    const list = listRef.current;
    if (!list) return;
    const held = hold.current;
    if (scrolls && held?.card.isConnected) {
      const moved = held.card.getBoundingClientRect().top - held.top;
      if (moved !== 0) (scrollerAround(list) ?? document.documentElement).scrollTop += moved;
      held.top = held.card.getBoundingClientRect().top;
    }
    if (pointer.current && held) {
      const { x, y } = pointer.current;
      const under = cardAt(document.elementFromPoint(x, y));
      if (under && under !== held.card) {
        deafUntil.current = performance.now() + noticeMs;
        hold.current = { card: under, top: under.getBoundingClientRect().top };
      }
    }
  });
}
