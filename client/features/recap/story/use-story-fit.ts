import { useSyncExternalStore } from "react";
import { fitWrappedStage } from "./stage";

function subscribe(onChange: () => void) {
  addEventListener("resize", onChange);
  return () => removeEventListener("resize", onChange);
}

/** The stage that fits the window below a bar of that height, and how far the window goes on around it. */
export function useWrappedFit(barHeight: number) {
  const width = useSyncExternalStore(subscribe, () => innerWidth);
  const height = useSyncExternalStore(subscribe, () => innerHeight);
  const stage = fitWrappedStage({ width, height: height - barHeight });
  const bleed = (window: number, size: number) => (window / stage.scale - size) / 2;
  return {
    ...stage,
    bleedX: bleed(width, stage.width),
    bleedY: bleed(height + barHeight, stage.height),
  };
}
