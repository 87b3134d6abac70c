import { useRef } from "react";
import { focusFirst, placesFrom } from "./focus-places";

interface FocusHandlers {
  onOpenAutoFocus?: (event: Event) => void;
  onCloseAutoFocus?: (event: Event) => void;
}

/**
 * Hands the focus back when a dialog closes, whatever had opened it: to what had it before, or when that has gone or is
 * out of reach, to the nearest thing around it that takes the focus, such as a list, another dialog or the page's main part.
 */
export function useFocusReturn({
  onOpenAutoFocus,
  onCloseAutoFocus,
}: FocusHandlers): Required<FocusHandlers> {
  const places = useRef<readonly HTMLElement[]>([]);
  return {
    onOpenAutoFocus(event) {
      places.current = placesFrom(controlOf(document.activeElement));
      onOpenAutoFocus?.(event);
    },
    onCloseAutoFocus(event) {
      onCloseAutoFocus?.(event);
      if (event.defaultPrevented) return;
      queueMicrotask(catchLostFocus);
      // Some browsers give a pressed button no focus. The dialog's trigger, if it has one, gets it then.
      if (places.current.length === 0) return;
      event.preventDefault();
      focusFirst(places.current);
    },
  };
}

/** A dialog below keeps the focus to itself again by now, and takes it on to what had it there last. */
function catchLostFocus(): void {
  if (document.activeElement === document.body) document.querySelector("main")?.focus();
}

/** An entry of a menu goes with its press: what opened the menu stands for it. */
function controlOf(element: Element | null): Element | null {
  const menu = element?.closest("[role=menu]");
  return menu ? document.getElementById(menu.getAttribute("aria-labelledby") ?? "") : element;
}
