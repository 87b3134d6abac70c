import { setTimeout as wait } from "node:timers/promises";
import { app, type Event } from "electron";
import { flushPendingCaptureIo, hasPendingCaptureIo } from "./pending-store";

const QUIT_FLUSH_TIMEOUT_MS = 1500;

let deadline: number | null = null;

/** Puts off the end of the application while captures are being written, in all for no longer than the time-out. */
export function holdQuitForPendingCaptures(quit: Event) {
  if (!hasPendingCaptureIo()) return;
  deadline ??= performance.now() + QUIT_FLUSH_TIMEOUT_MS;
  const timeLeft = deadline - performance.now();
  if (timeLeft <= 0) return;
  quit.preventDefault();
  void Promise.race([flushPendingCaptureIo(), wait(timeLeft)]).then(() => app.quit());
}
