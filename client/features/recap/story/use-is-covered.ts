import { useEffect, useState } from "react";

/** Whether another dialog has opened over this one. */
export function useIsCovered(dialog: HTMLElement | null): boolean {
  const [isCovered, setCovered] = useState(false);
  useEffect(() => {
    if (!dialog) return;
    const look = () => {
      const layers = [...document.querySelectorAll("[role=dialog], [role=alertdialog]")];
      setCovered(layers.at(-1) !== dialog);
    };
    // Every dialog comes as a child of the page's body.
    const observer = new MutationObserver(look);
    observer.observe(document.body, { childList: true });
    return () => observer.disconnect();
  }, [dialog]);
  return isCovered;
}
