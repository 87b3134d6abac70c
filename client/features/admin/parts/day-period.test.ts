/*
 * Checks how a period from the address is read: kept, cut back to an open end, or dropped as a
 * whole.
 */
import { expect, test } from "vitest";
import { readDayPeriod } from "./day-period";

/**
 * Passed in instead of the clock, so that "not yet come" means the same on each run.
 */
const today = "2026-10-14";

// An end after today is left out, as an open period runs until today anyway. An end on today
// itself stays. The year 0020 is a real date, but sorts before the earliest day allowed.
test.each([
  ["as it is", { from: "2026-10-01", to: "2026-10-07" }, { from: "2026-10-01", to: "2026-10-07" }],
  ["until today", { from: "2026-10-01", to: "2026-12-31" }, { from: "2026-10-01" }],
  ["of today alone", { from: today, to: today }, { from: today, to: today }],
  ["none: no such day", { from: "2026-02-30" }, {}],
  ["none: an end that is no day", { from: "2026-10-01", to: "yesterday" }, {}],
  ["none: an end before the start", { from: "2026-10-07", to: "2026-10-01" }, {}],
  ["none: a start that hasn't come", { from: "2026-10-15" }, {}],
  ["none: a year that is still being typed", { from: "0020-10-01" }, {}],
  ["none: an end without a start", { to: "2026-10-07" }, {}],
])("a period %s", (_, address, period) => {
  expect(readDayPeriod(address, today)).toEqual(period);
});
