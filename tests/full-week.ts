import type { TestService } from "./service";

const size = 300;
const atOneHour = 40;

/** Fills the sample person's week until it holds 300 events, 40 of them on Tuesday at ten. */
export function fillWeek({ controls, samplePerson }: TestService) {
  const { add, events } = controls.calendarOf(samplePerson.email);
  const week = { from: Date.parse("2026-10-12T00:00:00+04:00"), to: Date.parse("2026-10-19T00:00:00+04:00") };
  const known = events().filter(
    ({ start, end }) => Date.parse(end) > week.from && Date.parse(start) < week.to,
  ).length;
  const hourMs = 60 * 60 * 1000;
  const addAt = (hours: number, title: string) => {
    const start = week.from + hours * hourMs;
    add({ title, start: new Date(start).toISOString(), end: new Date(start + hourMs).toISOString() });
  };
  for (let index = 0; index < atOneHour; index++) addAt(24 + 10, `Caller ${index + 1}`);
  for (let index = 0; index < size - known - atOneHour; index++) {
    addAt(24 * (index % 7) + 6 + ((index * 3) % 56) / 4, `Visit ${index + 1}`);
  }
}
