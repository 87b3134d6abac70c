import { afterEach, expect, test } from "vitest";
import { fromTypedTimes, toTypedTimes } from "./event-times";

const zone = process.env.TZ;
afterEach(() => {
  process.env.TZ = zone;
});

test("typing one time leaves the other moment as it was, also in an hour that comes twice", () => {
  process.env.TZ = "Europe/Berlin";
  const event = { start: "2026-10-25T01:30:20Z", end: "2026-10-25T02:00:00Z", all_day: false };
  expect(fromTypedTimes({ ...toTypedTimes(event), endTime: "04:00" }, event)).toEqual({
    start: "2026-10-25T02:30:20+01:00",
    end: "2026-10-25T04:00:00+01:00",
    all_day: false,
  });
});
