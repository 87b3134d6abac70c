import { setTimeout as wait } from "node:timers/promises";
import { app, type Event } from "electron";
import { finishTasks, hasUnfinishedTasks } from "./serial-queue";

const QUIT_FLUSH_TIMEOUT_MS = 1500;

let deadline: number | null = null;

/** Puts off the end of the application while files are being written, in all for no longer than the time-out. */
export function holdQuitForFiles(quit: Event) {
  if (!hasUnfinishedTasks()) return;
  deadline ??= performance.now() + QUIT_FLUSH_TIMEOUT_MS;
  const timeLeft = deadline - performance.now();
  if (timeLeft <= 0) return;
  quit.preventDefault();
  void Promise.race([finishTasks(), wait(timeLeft)]).then(() => app.quit());
}
