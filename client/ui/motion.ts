import { useSyncExternalStore } from "react";
import { UiPreferencesStore } from "~/client/base/ui-preferences";

const reducedMotionQuery = "(prefers-reduced-motion: reduce)";

function subscribeToSystem(onChange: () => void) {
  const query = window.matchMedia(reducedMotionQuery);
  query.addEventListener("change", onChange);
  return () => query.removeEventListener("change", onChange);
}

/** How much the page may move: by the user's choice, else by the system's; null where nobody asked for less. */
export function useMotionMode(): "full" | "reduced" | null {
  const preference = UiPreferencesStore((state) => state.motionPreference);
  const systemReduces = useSyncExternalStore(
    subscribeToSystem,
    () => window.matchMedia(reducedMotionQuery).matches,
    () => false,
  );
  if (preference !== "system") return preference;
  return systemReduces ? "reduced" : null;
}

const moveMs = 200;

/** Shows an element on its way to its place, from where it stood so many pixels below. */
export function moveFrom(element: Element, below: number): void {
  const { dataset } = document.documentElement;
  if (dataset.motion === "reduced") return;
  element.animate(
    { translate: [`0 ${below}px`, "0 0"] },
    {
      duration: moveMs,
      easing: getComputedStyle(element).getPropertyValue("--ease-standard"),
      // One that is on its way already goes on from there.
      composite: "add",
    },
  );
}
