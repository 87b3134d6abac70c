/*
 * Checks how service states map to views, how sizes pick their unit, and how hours and days are
 * rounded and named.
 */
import { expect, it } from "vitest";
import { hoursUntil } from "~/client/shared/times";
import { formatExportSize, nextExportDay, toDataExportView } from "./export-view";

/**
 * The three moments lie on different days, so the file name expected below can only come from
 * ready_at.
 */
const one = {
  id: "e1",
  requested_at: "2026-10-13T08:00:00Z",
  ready_at: "2026-10-14T08:00:00Z",
  expires_at: "2026-10-15T08:00:00Z",
  size_bytes: 5,
};

// A "ready" without an export falls back to idle, and the unknown state "paused" may not request
// although can_request is true.
it.each([
  ["ready", one, { kind: "ready", fileName: "orvik-data-2026-10-14.zip", sizeBytes: 5 }],
  ["ready", null, { kind: "idle", canRequest: true }],
  ["building", one, { kind: "building", since: one.requested_at }],
  ["expired", one, { kind: "expired", deletedAt: one.expires_at }],
  ["paused", one, { kind: "idle", canRequest: false }],
])("the state %s with the export %j shows as %j", (state, dataExport, view) => {
  // Only the listed fields are compared; others, such as exportId, may be present.
  expect(toDataExportView({ state, can_request: true, export: dataExport })).toMatchObject(view);
});

it.each([
  [512, "0.5", "kb"],
  [1024 ** 2, "1", "mb"],
  [1.5 * 1024 ** 3, "1.5", "gb"],
])("%i bytes are %s %s", (bytes, value, unit) => {
  expect(formatExportSize(bytes)).toEqual({ value, key: `dataExport.size.${unit}` });
});

it("counts hours to the nearest, and names the day of the next export as people do", () => {
  // 22:00 in local time, so the day boundary lies two hours ahead in whatever zone the test runs:
  // 90 minutes lead to 23:30, 150 to 00:30 the next day.
  const now = new Date(2026, 9, 31, 22, 0).getTime();
  const inMinutes = (minutes: number) => new Date(now + minutes * 60_000).toISOString();
  expect([20, 90].map((minutes) => hoursUntil(inMinutes(minutes), now))).toEqual([1, 2]);
  expect([90, 150, 27 * 60].map((minutes) => nextExportDay(inMinutes(minutes), now))).toEqual([
    "today",
    "tomorrow",
    "date",
  ]);
});
