import { useEffect, useRef } from "react";

/** Tells whether a form is still there when its answer comes. Whoever has closed it by then hears of it by a notice. */
export function useIsShown(isOpen = true): () => boolean {
  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = isOpen;
    return () => {
      isShown.current = false;
    };
  }, [isOpen]);
  return () => isShown.current;
}
