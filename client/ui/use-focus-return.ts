import { useRef } from "react";

interface FocusHandlers {
  onOpenAutoFocus?: (event: Event) => void;
  onCloseAutoFocus?: (event: Event) => void;
}

/**
 * Hands the focus back when a dialog closes, whatever had opened it: to what had it before, or to the page's main part
 * when that has gone or is out of reach.
 */
export function useFocusReturn({
  onOpenAutoFocus,
  onCloseAutoFocus,
}: FocusHandlers): Required<FocusHandlers> {
  const before = useRef<Element>(null);
  return {
    onOpenAutoFocus(event) {
      before.current = controlOf(document.activeElement);
      onOpenAutoFocus?.(event);
    },
    onCloseAutoFocus(event) {
      onCloseAutoFocus?.(event);
      const element = before.current;
      // Some browsers give a pressed button no focus. The dialog's trigger, if it has one, gets it then.
      if (event.defaultPrevented || !(element instanceof HTMLElement) || element === document.body) return;
      event.preventDefault();
      element.focus();
      if (document.activeElement !== element) document.querySelector("main")?.focus();
    },
  };
}

/** An entry of a menu goes with its press: what opened the menu stands for it. */
function controlOf(element: Element | null): Element | null {
  const menu = element?.closest("[role=menu]");
  return menu ? document.getElementById(menu.getAttribute("aria-labelledby") ?? "") : element;
}
