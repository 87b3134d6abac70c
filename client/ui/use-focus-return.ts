import { useRef } from "react";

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
      places.current = withPlacesAround(controlOf(document.activeElement));
      onOpenAutoFocus?.(event);
    },
    onCloseAutoFocus(event) {
      onCloseAutoFocus?.(event);
      // Some browsers give a pressed button no focus. The dialog's trigger, if it has one, gets it then.
      if (event.defaultPrevented || places.current.length === 0) return;
      event.preventDefault();
      for (const before of [...places.current, document.querySelector("main")]) {
        // It may have been drawn anew meanwhile.
        const place = before && (document.getElementById(before.id) ?? before);
        place?.focus();
        if (place?.contains(document.activeElement)) return;
      }
    },
  };
}

/** An entry of a menu goes with its press: what opened the menu stands for it. */
function controlOf(element: Element | null): Element | null {
  const menu = element?.closest("[role=menu]");
  return menu ? document.getElementById(menu.getAttribute("aria-labelledby") ?? "") : element;
}

function withPlacesAround(control: Element | null): HTMLElement[] {
  if (!(control instanceof HTMLElement) || control === document.body) return [];
  const around = control.parentElement?.closest("[tabindex]") ?? null;
  return [control, ...withPlacesAround(around)];
}
