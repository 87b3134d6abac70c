/*
 * Brings a window's page back after its renderer process is gone. Each crash either reloads at
 * once or, when recent reloads have used up the allowance, arms one timer; showing or focusing the
 * window runs that pending retry early. The reload times and the timer belong to one call, so
 * windows do not share an allowance.
 */
import type { BrowserWindow } from "electron";
import { log } from "~/desktop/main/observability/log";
import { getIsQuitting } from "./app-life";

const MAX_CRASH_RELOADS = 3;
const CRASH_RELOAD_WINDOW_MS = 60_000;

/**
 * Reloads a crashed page, at most three times a minute. After that the reload waits until the minute is over or the
 * user brings the window up.
 */
export function installCrashRecovery(window: BrowserWindow, now: () => number = Date.now) {
  const page = window.webContents;
  let reloadTimes: number[] = [];
  let retry: NodeJS.Timeout | undefined;

  function cancelRetry() {
    clearTimeout(retry);
    retry = undefined;
  }

  function reload() {
    reloadTimes.push(now());
    page.reload();
  }

  function retryNow() {
    cancelRetry();
    if (!window.isDestroyed() && page.isCrashed()) reload();
  }

  function retryIfWaiting() {
    if (retry) retryNow();
  }

  page.on("render-process-gone", (_event, { reason, exitCode }) => {
    if (reason === "clean-exit" || getIsQuitting()) {
      log.info("renderer process gone", { reason, exitCode });
      return;
    }
    if (window.isDestroyed()) return;

    cancelRetry();
    // The list stays in time order, so its first entry expires soonest: with reloads at 0, 1 and 2
    // seconds, a crash at 3 seconds waits 57.
    reloadTimes = reloadTimes.filter((time) => now() - time < CRASH_RELOAD_WINDOW_MS);
    const oldest = reloadTimes[0];
    if (oldest === undefined || reloadTimes.length < MAX_CRASH_RELOADS) {
      log.error("renderer process gone; reloading the main window", { reason, exitCode });
      reload();
    } else {
      log.error("renderer keeps crashing; the next reload waits", { reason, exitCode });
      retry = setTimeout(retryNow, Math.max(0, oldest + CRASH_RELOAD_WINDOW_MS - now()));
    }
  });
  window.on("show", retryIfWaiting);
  window.on("focus", retryIfWaiting);
  window.on("closed", cancelRetry);
}
