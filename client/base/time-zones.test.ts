/*
 * Checks the offset labels and the order of timeZoneOptions at fixed moments, so that the outcome
 * doesn't hang on the day of the run.
 */
import { expect, it } from "vitest";
import { timeZoneOptions } from "./time-zones";

const winter = new Date("2026-01-15T12:00:00Z");
const summer = new Date("2026-07-15T12:00:00Z");
/**
 * Passing the zone as an extra finds it even where the runtime doesn't list it; a name that Intl
 * refuses yields no option, hence undefined.
 */
const labelOf = (zone: string, now: Date) =>
  timeZoneOptions(now, [zone]).find(({ value }) => value === zone)?.offsetLabel;

it.each([
  ["UTC", winter, "UTC+00:00"],
  ["Asia/Kolkata", winter, "UTC+05:30"],
  ["America/St_Johns", winter, "UTC-03:30"],
  ["America/St_Johns", summer, "UTC-02:30"],
  ["Atlantis/Centre", winter, undefined],
])("labels %s at %s with %s", (zone, now, label) => {
  expect(labelOf(zone, now)).toBe(label);
});

it("sorts by offset and name, and puts a zone that isn't listed where it belongs", () => {
  const listed = timeZoneOptions(winter).map(({ value }) => value);
  // The signs of Etc names are reversed: "Etc/GMT+12" is twelve hours behind UTC. Only unlisted
  // zones can show that extras are sorted in.
  const extra = ["Etc/GMT+12", "US/Pacific", "Etc/GMT-14"].filter((zone) => !listed.includes(zone));
  const options = timeZoneOptions(winter, [...extra, "", "UTC"]);

  expect(extra).not.toHaveLength(0);
  expect(options).toHaveLength(listed.length + extra.length);
  for (const [index, option] of options.entries()) {
    const before = options[index - 1];
    if (!before) continue;
    const isInOrder =
      before.offsetMinutes < option.offsetMinutes ||
      (before.offsetMinutes === option.offsetMinutes && before.value.localeCompare(option.value) < 0);
    expect(isInOrder, `${before.value} before ${option.value}`).toBe(true);
  }
  // Extras must not stay in the list that is cached for the quarter of an hour.
  expect(timeZoneOptions(winter).map(({ value }) => value)).toEqual(listed);
});
