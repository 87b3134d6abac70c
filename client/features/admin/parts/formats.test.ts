/*
 * Pins down how sizes, dollars, ratios and dates are written, above all at their edges.
 */
import { expect, test } from "vitest";
import { formatIsoDate } from "~/client/i18n/formats";
import { formatBytes } from "./format-bytes";
import { formatRatioPercent, formatUsd } from "./usage-formats";

// The unit is chosen before rounding, so one byte short of a megabyte reads 1024.0 KB. Megabytes
// are the largest unit, even for five gigabytes.
test.each([
  [0, "0.0 KB"],
  [1_048_575, "1024.0 KB"],
  [1_048_576, "1.0 MB"],
  [5 * 1024 ** 3, "5120.0 MB"],
])("%d bytes are %s", (bytes, text) => {
  expect(formatBytes(bytes, { kb: "KB", mb: "MB" })).toBe(text);
});

test("figures line up, and what is missing says so", () => {
  expect([formatUsd(14), formatUsd(8.526)]).toEqual(["$14.00", "$8.53"]);
  // Null means nothing was measured, which is not the same as 0%.
  expect([0, 0.714, 1, null].map(formatRatioPercent)).toEqual(["0%", "71%", "100%", "—"]);
  expect([formatIsoDate("2024-03-01"), formatIsoDate("")]).toEqual(["Mar 1, 2024", ""]);
});
