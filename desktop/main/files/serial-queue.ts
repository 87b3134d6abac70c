import { finishBeforeQuit } from "./quit-hold";

/**
 * Runs tasks one after another. Each caller gets the outcome of its own task, and a failure doesn't stop the next. The
 * application doesn't quit in the middle of them.
 */
export function createSerialQueue() {
  let last: Promise<unknown> = Promise.resolve();

  return function enqueue<T>(task: () => Promise<T>): Promise<T> {
    const outcome = finishBeforeQuit(last.then(task));
    last = outcome.catch(() => {});
    return outcome;
  };
}
