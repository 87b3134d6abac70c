export type Clock = ReturnType<typeof createClock>;

/** The service's own time, so that a test sees a link or a session run out without waiting for it. */
export function createClock() {
  let ahead = 0;
  return {
    now: () => Date.now() + ahead,
    advance(seconds: number) {
      ahead += seconds * 1000;
    },
  };
}
