/**
 * Runs tasks one after another. Each caller gets the outcome of its own task, and a failure doesn't stop the next.
 */
export function createSerialQueue() {
  let last: Promise<unknown> = Promise.resolve();

  return function enqueue<T>(task: () => Promise<T>): Promise<T> {
    const outcome = last.then(task);
    last = outcome.catch(() => {});
    return outcome;
  };
}
