/*
 * Checks how the start and end of a moved meeting are worked out, with meetings read by the same
 * schema as real evidence.
 */
import { expect, test } from "vitest";
import type { Proposal } from "../proposals-api";
import { chooseStart, holidayChange, startingChoice } from "./choice";
import { readHolidayPlan } from "./plan";

/**
 * Only the fields that matter to a test need to be given, since the schema fills in the rest.
 */
function meetingOf(fields: object) {
  const meeting = { id: "m", action: "move", options: ["move"], ...fields };
  const evidence = { holiday: { meetings: [meeting] } };
  const [read] = readHolidayPlan({ kind: "holiday_clash", evidence } as unknown as Proposal)?.meetings ?? [];
  if (!read) throw new Error("The meeting can't be read.");
  return read;
}

test("a meeting that moves over a change of clocks keeps its hour", () => {
  const meeting = meetingOf({ start: "2026-10-23T10:00:00+02:00", end: "2026-10-23T11:00:00+02:00" });
  const choice = { ...startingChoice(meeting), day: "2026-10-26" };
  const startIn = (zone: string) => holidayChange(meeting, choice, zone);
  expect(startIn("Europe/Berlin")).toMatchObject({ start: "2026-10-26T10:00:00+01:00" });
  // Somebody else's meeting: nobody knows its zone.
  expect(startIn("Asia/Dubai")).toMatchObject({ start: "2026-10-26T10:00:00+02:00" });
});

test("a meeting keeps its length while its start is tried out", () => {
  const meeting = meetingOf({ start: "2026-10-23T10:00:00Z", end: "2026-10-23T11:00:00Z" });
  // The length is 60 minutes, so 23:30 would end after midnight and is held at 23:59. The length
  // stays 60 all the same, which is how 09:15 then gives 10:15.
  const late = chooseStart(startingChoice(meeting), "23:30");
  expect(late.end).toBe("23:59");
  expect(chooseStart(late, "09:15").end).toBe("10:15");
});
