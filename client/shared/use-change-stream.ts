import { useEffect } from "react";
import { abortableDelay, chatStreamDefaults } from "~/client/api/event-stream";
import { onServiceBack } from "~/client/base/outage";
import { refreshQueries } from "~/client/base/query-cache";
import { AuthSessionStore } from "~/client/base/session";
import { runChangeStream } from "./change-stream";
import { announcedPaths } from "./changing-paths";
import { useActiveCircleId } from "./circle/active-circle";

/** Keeps what is on screen up with what is done elsewhere. */
export function useChangeStream(): void {
  const membershipId = useActiveCircleId();
  useEffect(() => {
    const controller = new AbortController();
    void runChangeStream(
      {
        circle: membershipId === null ? "own" : { membershipId },
        onChange: () => refreshQueries(...announcedPaths),
        signal: controller.signal,
      },
      { ...chatStreamDefaults, sleep: sleepUntilChance },
    );
    return () => controller.abort();
  }, [membershipId]);
}

/** Waits, but no longer than until something speaks for another attempt. */
async function sleepUntilChance(ms: number, signal: AbortSignal): Promise<void> {
  const chance = new AbortController();
  const wake = () => chance.abort();
  const whileAsleep = { signal: chance.signal };
  const unsubscribe = AuthSessionStore.subscribe((now, before) => {
    if (now.token !== null && now.token !== before.token) wake();
  });
  const stopWaiting = onServiceBack(wake);
  addEventListener("visibilitychange", () => document.hidden || wake(), whileAsleep);
  try {
    await abortableDelay(ms, AbortSignal.any([signal, chance.signal]));
  } finally {
    wake();
    unsubscribe();
    stopWaiting();
  }
}
