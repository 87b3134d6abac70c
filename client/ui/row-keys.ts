import { createContext, type FocusEvent, type KeyboardEvent, useRef } from "react";

/** True within a list whose rows are reached by arrow keys. */
export const RowKeysContext = createContext(false);

const rowSelector = "[data-slot=list-row-control]:not(:disabled)";

const steps: Record<string, (index: number, count: number) => number> = {
  ArrowDown: (index, count) => Math.min(index + 1, count - 1),
  ArrowUp: (index) => Math.max(index - 1, 0),
  Home: () => 0,
  End: (_, count) => count - 1,
};

/**
 * Makes the rows within an element one stop for Tab, between which arrow keys, Home and End move. Tab leads to the row
 * that had the focus last, else to the open one, else to the first on screen; from a row it goes on to that row's own actions.
 */
export function useRowKeys<Container extends HTMLElement>() {
  const lastRow = useRef<HTMLElement>(null);

  return {
    // The element takes the focus for its rows, which are out of the order of Tab themselves.
    tabIndex: 0,
    onFocus: ({ target, currentTarget }: FocusEvent<Container>) => {
      const rows = rowsWithin(currentTarget);
      if (target === currentTarget) {
        const last = rows.find((row) => row === lastRow.current);
        const open = rows.find((row) => row.matches("[aria-current=true], [aria-selected=true]"));
        (last ?? open ?? rows.find(isOnScreen) ?? rows[0])?.focus();
        return;
      }
      const row = rows.find((row) => row.parentElement?.contains(target));
      if (row) lastRow.current = row;
    },
    onKeyDown: (event: KeyboardEvent<Container>) => {
      const { key, target, currentTarget } = event;
      if (!(target instanceof HTMLElement)) return;
      const rows = rowsWithin(currentTarget);
      const index = rows.indexOf(target);
      if (index < 0) return;
      if (key === "Tab" && event.shiftKey) leaveBackwards(currentTarget);
      const step = Object.hasOwn(steps, key) && steps[key];
      if (!step || event.defaultPrevented) return;
      event.preventDefault();
      rows[step(index, rows.length)]?.focus();
    },
  };
}

const rowsWithin = (container: HTMLElement) => [...container.querySelectorAll<HTMLElement>(rowSelector)];

function isOnScreen(row: HTMLElement): boolean {
  const { left, top, width, height } = row.getBoundingClientRect();
  return row.contains(document.elementFromPoint(left + width / 2, top + height / 2));
}

/** The element stands before its rows: with Shift+Tab it would hand the focus straight back. */
function leaveBackwards(container: HTMLElement) {
  container.tabIndex = -1;
  setTimeout(() => {
    container.tabIndex = 0;
  });
}
