import { type FocusEvent, useLayoutEffect, useRef } from "react";

/**
 * Keeps the focus near when the control that has it goes, as a row's buttons do with the row: the element with these
 * attributes takes it, or the control itself where it was drawn anew in another place, known by its `id`. Used by the
 * component that draws what goes.
 */
export function useKeptFocus<Container extends HTMLElement>() {
  const container = useRef<Container>(null);
  const focused = useRef<Element>(null);
  useLayoutEffect(() => {
    const isLost = focused.current?.isConnected === false && document.activeElement === document.body;
    // An open dialog keeps the focus to itself, and returns it when it closes.
    const isBehindDialog = container.current?.closest("[aria-hidden=true]");
    if (isLost && !isBehindDialog)
      (document.getElementById(focused.current?.id ?? "") ?? container.current)?.focus();
  });
  return {
    ref: container,
    tabIndex: -1,
    onFocus: ({ target }: FocusEvent<Container>) => {
      focused.current = target;
    },
  };
}
