/** A dialog, a menu or the notices; else the page itself. */
const layerSelector = "[role=dialog], [role=alertdialog], [data-sonner-toaster], body > *";
const fieldSelector = "input, textarea, [contenteditable]";

/** What had the focus last in a layer. */
interface Stop {
  element: HTMLElement;
  layer: Element;
  /** Where it stands. The browser keeps this right also when the element has gone. */
  place: Range;
}

/**
 * Nobody loses the focus with the element that has it. When that goes, is hidden or disabled, and nothing else takes
 * the focus in the same drawing, it moves on to the first of these:
 * 1. what was drawn anew under the element's `id`;
 * 2. the nearest element marked `data-focus-next`, rather the one after it than the one before;
 * 3. the nearest element around it with a `tabIndex`. What is nearer than a mark goes before it.
 *
 * So a list marks its rows or cards, and whoever removes one goes on with the next. An element from which many things
 * go, such as a group of settings, takes `tabIndex={-1}`. When a layer closes, the focus returns to what had it before,
 * or moves on from there.
 */
export function watchFocus(): void {
  /** One stop a layer, the one on top last. */
  let stops: Stop[] = [];
  let isByKeyboard = false;

  function remember(element: HTMLElement) {
    const layer = element.closest(layerSelector);
    if (!layer) return;
    const place = new Range();
    place.selectNode(element);
    const known = stops.findIndex((stop) => stop.layer === layer);
    stops = [...stops.slice(0, known < 0 ? undefined : known), { element, layer, place }];
  }

  function moveOn() {
    const last = stops.at(-1);
    if (!last || !isFree()) return;
    if (takesFocus(last.element)) {
      // It was put down on purpose, by a press beside everything.
      if (last.layer instanceof HTMLElement) remember(last.layer);
      return;
    }
    for (const { element, layer, place } of stops.toReversed()) {
      if (!layer.isConnected) continue;
      (document.getElementById(element.id) ?? element).focus();
      for (const next of isFree() ? placesFrom(place, layer) : []) {
        if (!isByKeyboard && next.matches(fieldSelector)) continue;
        next.focus({ preventScroll: next.contains(place.startContainer) });
        if (!isFree()) return;
      }
      if (!isFree()) return;
    }
    document.querySelector("main")?.focus({ preventScroll: true });
  }

  const capture = { capture: true };
  addEventListener("keydown", () => (isByKeyboard = true), capture);
  addEventListener("pointerdown", () => (isByKeyboard = false), capture);
  addEventListener("focusin", ({ target }) => target instanceof HTMLElement && remember(target), capture);
  // By then whoever takes the focus has it. Not every browser tells of a focus that goes with its element.
  addEventListener("focusout", ({ relatedTarget }) => relatedTarget ?? queueMicrotask(moveOn), capture);
  new MutationObserver(moveOn).observe(document, { subtree: true, childList: true });
}

const isFree = () => document.activeElement === document.body;

const takesFocus = (element: HTMLElement) =>
  element.checkVisibility({ visibilityProperty: true }) && !element.matches(":disabled, [inert] *");

/** What may take the focus from something in the layer, the nearest first. */
function* placesFrom(place: Range, layer: Element): Generator<HTMLElement> {
  const { startContainer } = place;
  let around = startContainer instanceof Element ? startContainer : startContainer.parentElement;
  for (; around && layer.contains(around); around = around.parentElement) {
    // What a new screen begins with isn't next to anything on the last one.
    if (!around.matches("main")) {
      const marked = [...around.querySelectorAll<HTMLElement>("[data-focus-next]")];
      yield* marked.filter((mark) => place.comparePoint(mark, 0) > 0);
      yield* marked.filter((mark) => place.comparePoint(mark, 0) < 0).reverse();
    }
    if (around instanceof HTMLElement && around.matches("[tabindex]")) yield around;
  }
}
