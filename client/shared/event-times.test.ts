/*
 * Covers the conversion between an event's stored times and the typed fields, and the length that
 * is kept while a start moves. The cases aim at the edges: a repeated hour, midnight, and ends on
 * the next day.
 */
import { afterEach, expect, test } from "vitest";
import { fromTypedTimes, lengthKeeper, toTypedTimes } from "./event-times";

const zone = process.env.TZ;
afterEach(() => {
  process.env.TZ = zone;
});

test("typing one time leaves the other moment as it was, also in an hour that comes twice", () => {
  process.env.TZ = "Europe/Berlin";
  // Clocks go back at 01:00Z that day, so the start is the second 02:30 in Berlin. The field reads
  // just "02:30"; the expected offset and the 20 seconds can only come from the event before.
  const event = { start: "2026-10-25T01:30:20Z", end: "2026-10-25T02:00:00Z", all_day: false };
  expect(fromTypedTimes({ ...toTypedTimes(event), endTime: "04:00" }, event)).toEqual({
    start: "2026-10-25T02:30:20+01:00",
    end: "2026-10-25T04:00:00+01:00",
    all_day: false,
  });
});

// The end is the day after the last one touched. Ending on the 15th at 17:00 touches three days
// and gives the 16th; ending at its midnight touches two and gives the 15th. An event without
// length still takes one day.
test.each([
  ["2026-10-13T09:00", "2026-10-15T17:00", "2026-10-16"],
  ["2026-10-13T09:00", "2026-10-15T00:00", "2026-10-15"],
  ["2026-10-13T00:00", "2026-10-13T00:00", "2026-10-14"],
])("an event from %s to %s keeps its days when it takes them whole", (start, end, after) => {
  const event = { start, end, all_day: false };
  expect(fromTypedTimes({ ...toTypedTimes(event), allDay: true }, event)).toEqual({
    start: "2026-10-13",
    end: after,
    all_day: true,
  });
});

const overnight = { start: "2026-10-14T23:30:00", end: "2026-10-15T00:30:00", all_day: false };

// 23:59 counts as 24:00, so 23:00 to 23:59 is 60 minutes. Only an event that was overnight before
// may wrap: 23:15 plus 60 is minute 1455, which becomes 00:15.
test.each([
  { before: null, from: "10:00", to: "11:00", start: "14:30", end: "15:30" },
  { before: null, from: "10:00", to: "11:00", start: "23:30", end: "23:59" },
  { before: null, from: "23:00", to: "23:59", start: "09:00", end: "10:00" },
  { before: null, from: "10:00", to: "09:00", start: "08:00", end: undefined },
  { before: null, from: "", to: "11:00", start: "10:00", end: undefined },
  { before: overnight, from: "23:30", to: "00:30", start: "09:00", end: "10:00" },
  { before: overnight, from: "09:00", to: "10:00", start: "23:15", end: "00:15" },
])(
  "an event from $from to $to that then begins at $start ends at $end",
  ({ before, from, to, start, end }) => {
    const { lengthOf, endAfter } = lengthKeeper(before);
    const length = lengthOf(from, to);
    // A null length means that the end isn't moved, which the rows write as undefined.
    expect(length === null ? undefined : endAfter(start, length)).toBe(end);
  },
);
