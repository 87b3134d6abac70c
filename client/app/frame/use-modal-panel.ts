import { type RefObject, useEffect } from "react";

const focusableSelector =
  'a[href], button:not([disabled]), input:not([disabled]), select:not([disabled]), textarea:not([disabled]), [tabindex]:not([tabindex="-1"])';

/**
 * Makes a panel of the page modal: what lies behind it is out of reach, Tab stays within it, and the focus returns when
 * it closes. A dialog that is opened from it may take the focus.
 */
export function useModalPanel(
  isActive: boolean,
  panelRef: RefObject<HTMLElement | null>,
  behindRef: RefObject<HTMLElement | null>,
): void {
  useEffect(() => {
    const panel = panelRef.current;
    const behind = behindRef.current;
    if (!isActive || !panel || !behind) return;
    const before = document.activeElement;
    const focusable = () => [...panel.querySelectorAll<HTMLElement>(focusableSelector)];
    if (!panel.contains(before)) focusable()[0]?.focus();
    behind.inert = true;

    const keepWithin = (event: KeyboardEvent) => {
      if (event.key !== "Tab") return;
      const elements = focusable();
      const [first, last] = [elements[0], elements.at(-1)];
      const [edge, other] = event.shiftKey ? [first, last] : [last, first];
      if (document.activeElement !== edge) return;
      event.preventDefault();
      other?.focus();
    };
    panel.addEventListener("keydown", keepWithin);
    return () => {
      panel.removeEventListener("keydown", keepWithin);
      behind.inert = false;
      const isFocusFree = panel.contains(document.activeElement) || document.activeElement === document.body;
      if (isFocusFree && before instanceof HTMLElement && before.isConnected) before.focus();
    };
  }, [isActive, panelRef, behindRef]);
}
