export type Clock = ReturnType<typeof createClock>;

/**
 * The service's own time: it begins at the given moment and runs on from there. A test sees a link or a session run
 * out without waiting for it.
 */
export function createClock(start: Date) {
  let ahead = start.getTime() - Date.now();
  return {
    now: () => Date.now() + ahead,
    advance(seconds: number) {
      ahead += seconds * 1000;
    },
  };
}
