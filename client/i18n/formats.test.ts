/*
 * Checks how ages, months and lengths of time are written, in English first and at the end in
 * Arabic.
 */
import { expect, it } from "vitest";
import { UiPreferencesStore } from "~/client/base/ui-preferences";
import { formatAge, formatDuration, formatMonthKey } from "./formats";
import { showLanguage } from "./i18n";

// Ten seconds ago and a moment still to come both give the least age, one minute; 119 minutes are
// rounded down to one hour.
it.each([
  ["2026-10-14T10:19:50Z", "1m"],
  ["2026-10-14T11:00:00Z", "1m"],
  ["2026-10-14T08:21:00Z", "1h"],
  ["2026-10-11T10:20:00Z", "3d"],
  ["soon", ""],
])("tells the age of %s as %s", (moment, age) => {
  expect(formatAge(moment, Date.parse("2026-10-14T10:20:00Z"))).toBe(age);
});

it.each([
  ["2025-03", true, "March 2025"],
  ["2025-03", false, "March"],
  ["2025-13", true, "2025-13"],
  ["2025-1", true, "2025-1"],
  ["", true, ""],
])("writes the month %j, with the year %s", (key, withYear, text) => {
  expect(formatMonthKey(key, withYear)).toBe(text);
});

it("writes a length of time as minutes and seconds, in the digits of the language", async () => {
  expect([0, 59.9, 125.7, 3600, -1].map(formatDuration)).toEqual(["0:00", "0:59", "2:05", "60:00", "0:00"]);
  // Nothing sets the digits and the language back, so the English expectations have to come before
  // this.
  UiPreferencesStore.setState({ arabicDigits: "arab" });
  await showLanguage("ar");
  expect(formatDuration(125.7)).toBe("٢:٠٥");
});
