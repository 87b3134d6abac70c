import { type RefObject, useEffect, useRef } from "react";

declare global {
  interface ScrollIntoViewOptions {
    /** Browsers know it, the compiler's own list doesn't yet. */
    container?: "all" | "nearest";
  }
}

/** Scrolls a list to what becomes its current item, and again when the window leaves the list less room. */
export function useKeptInSight<Item extends HTMLElement>(isCurrent: boolean): RefObject<Item | null> {
  const ref = useRef<Item>(null);
  useEffect(() => {
    if (!isCurrent) return;
    const show = () => ref.current?.scrollIntoView({ block: "nearest", container: "nearest" });
    show();
    addEventListener("resize", show);
    return () => removeEventListener("resize", show);
  }, [isCurrent]);
  return ref;
}
