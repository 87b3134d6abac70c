import { useEffect, useState } from "react";

/** Whether another dialog has opened over the one that an element is in. */
export function useIsCovered(element: HTMLElement | null): boolean {
  const [isCovered, setCovered] = useState(false);
  useEffect(() => {
    if (!element) return;
    const look = () => {
      const layers = [...document.querySelectorAll("[role=dialog], [role=alertdialog]")];
      setCovered(!layers.at(-1)?.contains(element));
    };
    // Every dialog comes as a child of the page's body.
    const observer = new MutationObserver(look);
    observer.observe(document.body, { childList: true });
    return () => observer.disconnect();
  }, [element]);
  return isCovered;
}
