/** The element, and all around it that takes the focus, the nearest first. */
export function placesFrom(element: Element | null): HTMLElement[] {
  if (!(element instanceof HTMLElement) || element === document.body) return [];
  return [element, ...placesFrom(element.parentElement?.closest("[tabindex]") ?? null)];
}

/** Gives the focus to the first place that is still there and takes it. */
export function focusFirst(places: readonly HTMLElement[]): void {
  for (const before of places) {
    // It may have been drawn anew meanwhile.
    const place = document.getElementById(before.id) ?? before;
    place.focus();
    if (place.contains(document.activeElement)) return;
  }
}

/**
 * The `ref` of what its own button takes away, such as an offer to try again: the focus in it passes to the nearest
 * thing around it.
 */
export function passFocusOn(element: HTMLElement | null): () => void {
  return () => {
    if (!element?.contains(document.activeElement)) return;
    const places = placesFrom(element);
    queueMicrotask(() => {
      if (document.activeElement === document.body) focusFirst(places);
    });
  };
}
