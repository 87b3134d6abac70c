/** What scrolls an element; null where the page itself does. */
export function scrollerAround(element: Element | null): HTMLElement | null {
  const parent = element?.parentElement ?? null;
  return parent && !/auto|scroll/.test(getComputedStyle(parent).overflowY) ? scrollerAround(parent) : parent;
}
