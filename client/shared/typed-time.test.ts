/*
 * Checks how a suggested time is rounded up to a quarter of an hour, and how far ahead a typed one
 * must lie.
 */
import { expect, test } from "vitest";
import { quarterAhead, typedInstant } from "./typed-time";

const dayMs = 24 * 60 * 60_000;

// A time on a full quarter stays as it is, and 23:50 runs over midnight.
test.each([
  ["10:07", "10:15"],
  ["10:15", "10:15"],
  ["23:50", "00:00"],
])("at %s, a day ahead is %s", (now, time) => {
  expect(quarterAhead(new Date(`2026-10-14T${now}:00`).getTime(), dayMs).time).toBe(time);
});

// Exactly the shortest lead is enough.
test.each([
  [{ date: "2026-10-14", time: "10:21" }, true],
  [{ date: "2026-10-14", time: "10:20" }, false],
  [{ date: "", time: "10:21" }, false],
  [{ date: "2026-10-15", time: "" }, false],
  [{ date: "2026-02-31", time: "10:00" }, false],
])("%j can be chosen a minute before: %s", (typed, isPossible) => {
  const now = new Date("2026-10-14T10:20:00").getTime();
  expect(typedInstant(typed, now, 60_000) !== null).toBe(isPossible);
});
