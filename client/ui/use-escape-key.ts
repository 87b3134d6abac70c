import { type RefObject, useEffect, useEffectEvent } from "react";
import { endsSearch } from "./search-field";

/** Calls back for Escape pressed within an element, unless something in there has taken the key for itself. */
export function useEscapeKey(
  enabled: boolean,
  elementRef: RefObject<HTMLElement | null>,
  onEscape: () => void,
): void {
  const leave = useEffectEvent(onEscape);
  useEffect(() => {
    if (!enabled) return;
    const listen = (event: KeyboardEvent) => {
      const { key, target, defaultPrevented } = event;
      const isWithin = target instanceof Node && elementRef.current?.contains(target);
      if (key === "Escape" && isWithin && !defaultPrevented && !endsSearch(event)) leave();
    };
    // The page's own handlers hear of a key before the document does.
    document.addEventListener("keydown", listen);
    return () => document.removeEventListener("keydown", listen);
  }, [enabled, elementRef]);
}
