export type Clock = ReturnType<typeof createClock>;

export const hourMs = 60 * 60 * 1000;
export const dayMs = 24 * hourMs;
const longestTimerMs = 2 ** 31 - 1;

/** Where the sample people live. */
const zone = { offset: "+04:00", ms: 4 * hourMs };

/** Until when the sample people have already written to each other today. */
const morningEnd = "10:20";

/**
 * The service's own time: it begins at the given moment and runs on from there. A test sees a link or a session run
 * out without waiting for it.
 */
export function createClock(start: Date) {
  let ahead = start.getTime() - Date.now();
  const now = () => Date.now() + ahead;

  /** The date so many days after the service's first, such as "2026-10-21". */
  const date = (day: number) => new Date(start.getTime() + zone.ms + day * dayMs).toISOString().slice(0, 10);

  /** A time of such a day, such as "2026-10-21T16:00:00+04:00". */
  const at = (day: number, time: string) => `${date(day)}T${time}:00${zone.offset}`;

  let plans: { at: number; happen: () => void }[] = [];
  let timer: ReturnType<typeof setTimeout> | undefined;

  /** Lets happen what is due, in its order, and waits for the next. */
  function keepPlans() {
    const due = plans.filter(({ at }) => at <= now()).sort((one, other) => one.at - other.at);
    plans = plans.filter((plan) => !due.includes(plan));
    for (const { happen } of due) happen();
    clearTimeout(timer);
    if (plans.length === 0) return;
    const nextMs = Math.min(...plans.map(({ at }) => at)) - now();
    timer = setTimeout(keepPlans, Math.min(Math.max(nextMs, 0), longestTimerMs)).unref();
  }

  /** The number of a moment's day; the service's first is 0. */
  const dayOf = (moment: number) => Math.floor((moment - Date.parse(at(0, "00:00"))) / dayMs);

  const endOfMorning = Date.parse(at(0, morningEnd));
  const morningToCome = Math.max(0, endOfMorning - start.getTime());

  return {
    now,
    advance(seconds: number) {
      ahead += seconds * 1000;
      keepPlans();
    },
    /** Lets something happen at a moment of this clock. */
    plan(at: number, happen: () => void) {
      plans.push({ at, happen });
      keepPlans();
    },
    date,
    at,
    /** How many days have begun since the service's first. */
    daysOn: () => dayOf(now()),
    dayOf,
    /** The moment of something that has happened, this morning's too when the service begins before it is over. */
    since: (day: number, time: string) =>
      new Date(Date.parse(at(day, time)) - (day === 0 ? morningToCome : 0)).toISOString(),
    /** A moment so many minutes ahead. What comes soon comes after that morning. */
    soon: (minutes: number) => Math.max(now(), endOfMorning) + minutes * 60_000,
  };
}
