import { useEffect } from "react";
import { abortableDelay, chatStreamDefaults } from "~/client/api/event-stream";
import { tabLocks } from "~/client/base/device-storage";
import { onServiceBack } from "~/client/base/outage";
import { refreshQueries } from "~/client/base/query-cache";
import { AuthSessionStore } from "~/client/base/session";
import { runChangeStream } from "./change-stream";
import { announcedPaths } from "./changing-paths";
import { useActiveCircleId } from "./circle/active-circle";

/**
 * Keeps what is on screen up with what is done elsewhere: by the assistant, in other windows, on other devices. A page that
 * nobody sees may be put to sleep: it catches up when it is shown.
 */
export function useChangeStream(): void {
  const membershipId = useActiveCircleId();
  useEffect(() => {
    let shown = new AbortController();
    function follow(hasGap: boolean): void {
      shown.abort();
      shown = new AbortController();
      if (!document.hidden) void followChanges(membershipId, hasGap, shown.signal);
    }
    const onVisibilityChange = () => follow(true);
    follow(false);
    addEventListener("visibilitychange", onVisibilityChange);
    return () => {
      removeEventListener("visibilitychange", onVisibilityChange);
      shown.abort();
    };
  }, [membershipId]);
}

/**
 * Each stream keeps one of the few connections that a browser has, and an account may have only a few as well. So of the
 * pages that are shown one listens and tells the others.
 */
async function followChanges(
  membershipId: string | null,
  hasGap: boolean,
  signal: AbortSignal,
): Promise<void> {
  const { accountId } = AuthSessionStore.getState();
  const name = `orvik.changes.${accountId}.${membershipId ?? "own"}`;
  const paths = membershipId === null ? announcedPaths : [...announcedPaths, "/v1/circles"];
  const refresh = () => refreshQueries(...paths);
  const pages = new BroadcastChannel(name);
  pages.onmessage = refresh;
  signal.addEventListener("abort", () => pages.close());

  const listen = (hasMissed: boolean) =>
    runChangeStream(
      {
        circle: membershipId === null ? "own" : { membershipId },
        hasGap: hasMissed,
        onChange: () => {
          refresh();
          pages.postMessage(null);
        },
        signal,
      },
      { ...chatStreamDefaults, sleep: sleepUntilChance },
    );
  const locks = tabLocks();
  if (!locks) return listen(hasGap);
  await locks.request(name, { ifAvailable: true }, async (isFree) => {
    if (isFree) await listen(hasGap);
    else if (hasGap) refresh();
  });
  try {
    // The page that listens may go before this one.
    await locks.request(name, { signal }, () => listen(true));
  } catch (error) {
    if (!signal.aborted) throw error;
  }
}

/** Waits, but no longer than until something speaks for another attempt. */
async function sleepUntilChance(ms: number, signal: AbortSignal): Promise<void> {
  const chance = new AbortController();
  const wake = () => chance.abort();
  const unsubscribe = AuthSessionStore.subscribe((now, before) => {
    if (now.token !== null && now.token !== before.token) wake();
  });
  const stopWaiting = onServiceBack(wake);
  try {
    await abortableDelay(ms, AbortSignal.any([signal, chance.signal]));
  } finally {
    wake();
    unsubscribe();
    stopWaiting();
  }
}
