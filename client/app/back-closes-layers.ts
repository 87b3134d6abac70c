import type { RouterHistory } from "@tanstack/react-router";

/** What floats over the screen, in the order in which it was opened. */
const layerSelector =
  ":is([role=dialog], [role=alertdialog], [role=menu], [data-slot=select-content]):not([data-state=closed])";

const layerOnTop = () =>
  [...document.querySelectorAll(layerSelector)].filter((layer) => layer.checkVisibility()).at(-1);

/**
 * Back, which is how phones close things, gives an open layer its Escape before it leaves the screen. A layer marked
 * `data-back-leaves` lets the step through: one that the address names, which goes with it, or one that nobody can
 * close.
 */
export function letBackCloseLayers(history: RouterHistory): () => void {
  return history.block({
    enableBeforeUnload: false,
    blockerFn: ({ action }) => {
      const layer = action === "BACK" ? layerOnTop() : undefined;
      if (!layer || layer.hasAttribute("data-back-leaves")) return false;
      // A layer may change the address as it closes, so the browser has to be back at the screen's own by then.
      addEventListener("popstate", () => pressEscape(layer), { once: true });
      return true;
    },
  });
}

/** Not in the field that has the focus, which may take the key for itself. */
const pressEscape = (layer: Element) =>
  layer.dispatchEvent(new KeyboardEvent("keydown", { key: "Escape", bubbles: true, cancelable: true }));
