import { app, type Event } from "electron";

const QUIT_FLUSH_TIMEOUT_MS = 1500;

const unfinished = new Set<Promise<unknown>>();
let deadline: number | null = null;

/** Has the quit wait for something that is being written. */
export function finishBeforeQuit<T>(work: Promise<T>): Promise<T> {
  const end: Promise<unknown> = work.catch(() => {}).then(() => unfinished.delete(end));
  unfinished.add(end);
  return work;
}

/** Completes once nothing is being written, also of what came in meanwhile. */
export async function finishFiles() {
  while (unfinished.size > 0) await Promise.all(unfinished);
}

/** Puts off the end of the application while files are being written, in all for no longer than the time-out. */
export function holdQuitForFiles(quit: Pick<Event, "preventDefault">) {
  if (unfinished.size === 0) return;
  deadline ??= performance.now() + QUIT_FLUSH_TIMEOUT_MS;
  const timeLeft = deadline - performance.now();
  if (timeLeft <= 0) return;
  quit.preventDefault();
  const timeout = new Promise((resolve) => setTimeout(resolve, timeLeft));
  void Promise.race([finishFiles(), timeout]).then(() => app.quit());
}
