/** What any queue still has to do. */
const unfinished = new Set<Promise<unknown>>();

/**
 * Runs tasks one after another. Each caller gets the outcome of its own task, and a failure doesn't stop the next. The
 * application doesn't quit in the middle of them.
 */
export function createSerialQueue() {
  let last: Promise<unknown> = Promise.resolve();

  return function enqueue<T>(task: () => Promise<T>): Promise<T> {
    const outcome = last.then(task);
    const end: Promise<unknown> = outcome.catch(() => {}).then(() => unfinished.delete(end));
    unfinished.add(end);
    last = end;
    return outcome;
  };
}

export function hasUnfinishedTasks(): boolean {
  return unfinished.size > 0;
}

/** Completes once no queue has anything left to do, also of what came in meanwhile. */
export async function finishTasks() {
  while (hasUnfinishedTasks()) await Promise.all(unfinished);
}
