import { type Clock, dayMs, hourMs } from "./clock";

const yearMs = 366 * dayMs;

const at = (clock: Clock, day: number, time: string) => Date.parse(clock.at(clock.daysOn() + day, time));

/** When something that is put off comes back, by what the user chose. */
const moments = {
  "1h": (clock: Clock) => clock.now() + hourMs,
  "3h": (clock: Clock) => clock.now() + 3 * hourMs,
  tonight: (clock: Clock) => Math.max(at(clock, 0, "19:00"), clock.now() + hourMs),
  tomorrow: (clock: Clock) => at(clock, 1, "09:00"),
  in_2_days: (clock: Clock) => at(clock, 2, "09:00"),
  next_week: (clock: Clock) => at(clock, 7, "09:00"),
};

type Choice = { preset: keyof typeof moments } | { until: string };

/** The moment that was chosen; null when it has passed or lies more than a year ahead. */
export function chosenMoment(clock: Clock, choice: Choice): number | null {
  const moment = "until" in choice ? Date.parse(choice.until) : moments[choice.preset](clock);
  return moment > clock.now() && moment <= clock.now() + yearMs ? moment : null;
}
