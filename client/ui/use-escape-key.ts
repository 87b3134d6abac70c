import { type RefObject, useEffect, useEffectEvent } from "react";

/** Calls back for Escape pressed within an element, not anywhere else on the page. */
export function useEscapeKey(
  enabled: boolean,
  elementRef: RefObject<HTMLElement | null>,
  onEscape: () => void,
): void {
  const leave = useEffectEvent(onEscape);
  useEffect(() => {
    const element = elementRef.current;
    if (!enabled || !element) return;
    const listen = (event: KeyboardEvent) => {
      if (event.key === "Escape") leave();
    };
    element.addEventListener("keydown", listen);
    return () => element.removeEventListener("keydown", listen);
  }, [enabled, elementRef]);
}
