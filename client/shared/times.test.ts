/*
 * Checks the reckoning with times on days that are shorter or longer than others, for typed events
 * that end on a later day, and for days of the calendar. Each test sets the time zone of the
 * process before it reckons, because the functions under test read the zone of the device. Results
 * are mostly compared as text with an offset, which pins both what the clock shows and the
 * instant.
 */
import { afterEach, describe, expect, test } from "vitest";
import {
  addDays,
  dateKey,
  moveSpan,
  parseDateKey,
  rollingDay,
  type Span,
  stretchSpan,
  toLocalIsoWithOffset,
  typedSpan,
} from "./times";

const zone = process.env.TZ;
afterEach(() => {
  process.env.TZ = zone;
});

const span = (start: string, end: string): Span => ({ start: new Date(start), end: new Date(end) });
/**
 * Takes months from 1 to 12, and reads the zone that is set when it is called.
 */
const at = (year: number, month: number, day: number, hour = 0, minute = 0) =>
  new Date(year, month - 1, day, hour, minute);
/**
 * An unreadable day becomes an invalid Date instead of null, which keeps the type simple.
 */
const day = (text: string) => parseDateKey(text) ?? new Date(Number.NaN);
const sent = ({ start, end }: Span) => [toLocalIsoWithOffset(start), toLocalIsoWithOffset(end)];

describe("on days when clocks change", () => {
  // In Berlin this is 01:30 to 04:00 on the clock but lasts only 90 minutes. Moved by 210 minutes
  // it starts at 05:00 and, with its length kept, ends at 06:30.
  const acrossGap = () => span("2026-03-29T00:30Z", "2026-03-29T02:00Z");

  // biome-ignore format: reads best as a table
  test.each<[zone: string, what: string, change: () => Span, start: string, end: string]>([
    ["Europe/Berlin", "moved out of the gap", () => moveSpan(acrossGap(), { minutes: 210 }), "2026-03-29T05:00:00+02:00", "2026-03-29T06:30:00+02:00"],
    ["Asia/Dubai", "moved where no clock changes", () => moveSpan(acrossGap(), { minutes: 30 }), "2026-03-29T05:00:00+04:00", "2026-03-29T06:30:00+04:00"],
    ["America/New_York", "moved on the evening before", () => moveSpan(acrossGap(), { minutes: -690 }), "2026-03-28T09:00:00-04:00", "2026-03-28T10:30:00-04:00"],
    ["Europe/Berlin", "moved into the gap", () => moveSpan(span("2026-03-29T07:00Z", "2026-03-29T08:00Z"), { minutes: -405 }), "2026-03-29T03:15:00+02:00", "2026-03-29T04:15:00+02:00"],
    ["Europe/Berlin", "stretched over the repeated hour", () => stretchSpan(span("2026-10-25T00:30Z", "2026-10-25T01:30Z"), at(2026, 10, 25, 4)), "2026-10-25T02:30:00+02:00", "2026-10-25T04:00:00+01:00"],
    ["Europe/Berlin", "stretched from the repeated hour", () => stretchSpan(span("2026-10-25T01:30Z", "2026-10-25T02:00Z"), at(2026, 10, 25, 3, 30)), "2026-10-25T02:30:00+01:00", "2026-10-25T03:30:00+01:00"],
    ["Europe/Berlin", "moved while it lasts into the longer day", () => moveSpan(span("2026-10-24T21:00Z", "2026-10-25T03:00Z"), { minutes: -60 }), "2026-10-24T22:00:00+02:00", "2026-10-25T03:00:00+01:00"],
    ["Europe/Berlin", "typed into the gap", () => typedSpan(day("2026-03-29"), "02:30", "03:00"), "2026-03-29T03:30:00+02:00", "2026-03-29T04:00:00+02:00"],
    ["Africa/Cairo", "stretched to a midnight that is missing", () => stretchSpan(span("2026-04-23T20:00Z", "2026-04-23T21:00Z"), addDays(day("2026-04-23"), 1)), "2026-04-23T22:00:00+02:00", "2026-04-24T01:00:00+03:00"],
  ])("%s: %s", (device, _, change, start, end) => {
    // Must come before `change` is called. The table holds functions for this reason: `at` and
    // `day` would otherwise reckon in the zone that was set when the table was built.
    process.env.TZ = device;
    expect(sent(change())).toEqual([start, end]);
  });
});

test("a typed event may end on a later day where it did so before", () => {
  process.env.TZ = "Europe/Berlin";
  const overnight = span("2026-06-01T21:00+02:00", "2026-06-02T00:00+02:00");
  const threeDays = span("2026-06-01T09:00+02:00", "2026-06-03T17:00+02:00");
  // Gives the end alone, as the typed start is always on 10 June.
  const typed = (from: string, to: string, before: Span) =>
    sent(typedSpan(day("2026-06-10"), from, to, before))[1];
  // The event before lasted three hours over midnight, so an end that isn't later than the start
  // falls on the next day; 23:00 is later than 21:00 and stays on the same one.
  expect(typed("21:00", "00:00", overnight)).toBe("2026-06-11T00:00:00+02:00");
  expect(typed("21:00", "23:00", overnight)).toBe("2026-06-10T23:00:00+02:00");
  // Longer than a day before, so its two days of difference are kept: 10 June becomes 12 June.
  expect(typed("10:00", "18:00", threeDays)).toBe("2026-06-12T18:00:00+02:00");
});

test("days are those of the calendar", () => {
  process.env.TZ = "America/New_York";
  expect(dateKey(addDays(day("2026-12-31"), 1))).toBe("2027-01-01");
  // Clocks go forward on 8 March there, so these two midnights lie 47 hours apart.
  expect(dateKey(addDays(day("2026-03-07"), 2))).toBe("2026-03-09");
  // The first has the right form but rolls over to 2 March, whose key is another text; the rest
  // fail the pattern.
  expect(["2026-02-30", "2026-2-3", "14 October", ""].map(parseDateKey)).toEqual([null, null, null, null]);
  expect(rollingDay("2026-02-30")).toEqual(day("2026-03-02"));
});
