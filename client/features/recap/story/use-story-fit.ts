import { useSyncExternalStore } from "react";
import { fitWrappedStage } from "./stage";

function subscribe(onChange: () => void) {
  addEventListener("resize", onChange);
  return () => removeEventListener("resize", onChange);
}

/** The stage that fits the window below a bar of that height. */
export function useWrappedFit(barHeight: number) {
  const width = useSyncExternalStore(subscribe, () => innerWidth);
  const height = useSyncExternalStore(subscribe, () => innerHeight);
  return fitWrappedStage({ width, height: height - barHeight });
}
