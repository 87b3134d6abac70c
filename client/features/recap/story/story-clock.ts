import { createContext, use, useSyncExternalStore } from "react";

/** How long a slide has been shown, without its pauses. */
export function createStoryClock(now: () => number = () => performance.now()) {
  let start = now();
  let pausedAt: number | null = null;
  let ticked = 0;
  const listeners = new Set<() => void>();
  const elapsed = () => (pausedAt ?? now()) - start;

  /** Tells everybody who counts what time it is. */
  function tick() {
    ticked = elapsed();
    for (const listener of listeners) listener();
  }

  return {
    elapsed,
    tick,
    /** A slide that begins in a pause stays at its beginning. */
    restart() {
      start = now();
      if (pausedAt !== null) pausedAt = start;
      tick();
    },
    setPaused(isPaused: boolean) {
      if (isPaused) pausedAt ??= now();
      else if (pausedAt !== null) {
        start += now() - pausedAt;
        pausedAt = null;
      }
    },
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    snapshot: () => ticked,
  };
}
export type StoryClock = ReturnType<typeof createStoryClock>;

/** The clock by which a slide's numbers count. Without one they stand still, as they will in the end. */
export const StoryClockContext = createContext<StoryClock | null>(null);

/** From when on a number counts, and for how long, in milliseconds. */
export type CountWindow = readonly [start: number, duration: number];

/** Fast at first, and slower towards the end. */
export function countUp(target: number, elapsed: number, [start, duration]: CountWindow): number {
  const progress = Math.min(1, Math.max(0, (elapsed - start) / duration));
  return Math.round(target * (1 - (1 - progress) ** 3));
}

const subscribeToNothing = () => () => {};

export function useCountUp(target: number, window: CountWindow): number {
  const clock = use(StoryClockContext);
  return useSyncExternalStore(clock?.subscribe ?? subscribeToNothing, () =>
    clock ? countUp(target, clock.snapshot(), window) : target,
  );
}
