/*
 * Pins the edges of both day rules: 0 and 1 have words of their own, and 30 is the last day that
 * counts as soon.
 */
import { expect, test } from "vitest";
import { isRenewalDueSoon, renewalDaysLeftKind } from "./renewal-values";

test.each([
  [-1, "expired", true],
  [0, "today", true],
  [1, "tomorrow", true],
  [30, "days", true],
  [31, "days", false],
])("%d days left: %s, soon: %s", (days_left, kind, isSoon) => {
  expect([renewalDaysLeftKind(days_left), isRenewalDueSoon({ days_left })]).toEqual([kind, isSoon]);
});
