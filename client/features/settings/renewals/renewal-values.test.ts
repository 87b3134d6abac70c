import { expect, test } from "vitest";
import { isDueSoon, renewalDaysLeftKind } from "./renewal-values";

test.each([
  [-1, "expired", true],
  [0, "today", true],
  [1, "tomorrow", true],
  [30, "days", true],
  [31, "days", false],
])("%d days left: %s, soon: %s", (days_left, kind, isSoon) => {
  expect([renewalDaysLeftKind(days_left), isDueSoon({ days_left })]).toEqual([kind, isSoon]);
});
