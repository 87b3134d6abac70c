/** A dialog, a menu or the notices; else the page itself. */
const layerSelector = "[role=dialog], [role=alertdialog], [data-sonner-toaster], body > *";
const fieldSelector = "input, textarea, [contenteditable]";

/** What had the focus last in a layer. */
interface Stop {
  /** The layer itself, where the focus was put down by a press beside everything. */
  element: Element;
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

  function remember(element: Element) {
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
    const isPutDown = last.element === last.layer;
    if (isPutDown && last.layer.isConnected) return;
    if (takesFocus(last.element)) {
      remember(last.layer);
      return;
    }
    for (const stop of stops.toReversed()) {
      const { element, layer, place } = stop;
      if (!layer.isConnected) continue;
      for (const next of nextPlaces(stop)) {
        const isField = next.matches(fieldSelector);
        // On a phone, a field brings up the keyboard.
        if (!isByKeyboard && next !== element && isField) continue;
        next.focus({
          // Whoever scrolls meanwhile isn't called back, and what is around the place is in sight already.
          preventScroll: !isByKeyboard || next.contains(place.startContainer),
          focusVisible: isByKeyboard || isField,
        });
        if (!isFree()) return;
      }
    }
    // Where there is none, it isn't taken by what comes later.
    stops = [];
    document.querySelector("main")?.focus({ preventScroll: true });
  }

  function notePress({ target }: PointerEvent) {
    isByKeyboard = false;
    // The button of a menu takes no focus when it is pressed, and has the menu's afterwards.
    const button = target instanceof Element && target.closest("button");
    if (button) remember(button);
  }

  const capture = { capture: true };
  addEventListener("keydown", ({ isTrusted }) => (isByKeyboard ||= isTrusted), capture);
  addEventListener("pointerdown", notePress, capture);
  addEventListener("focusin", ({ target }) => target instanceof Element && remember(target), capture);
  // By then whoever takes the focus has it. Not every browser tells of a focus that goes with its element.
  addEventListener("focusout", ({ relatedTarget }) => relatedTarget ?? queueMicrotask(moveOn), capture);
  new MutationObserver(moveOn).observe(document, { subtree: true, childList: true });
}

const isFree = () => document.activeElement === document.body;

const takesFocus = (element: Element) =>
  element.checkVisibility({ visibilityProperty: true }) && !element.matches(":disabled, [inert] *");

/** What may take the focus from an element, the nearest first. */
function* nextPlaces({ element, layer, place }: Stop): Generator<HTMLElement> {
  const successor = document.getElementById(element.id) ?? element;
  if (successor instanceof HTMLElement) yield successor;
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
