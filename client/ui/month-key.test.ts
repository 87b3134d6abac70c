import { expect, it } from "vitest";
import { formatMonthKey } from "./month-key";

it.each([
  ["2025-03", "en", true, "March 2025"],
  ["2025-03", "ru", false, "март"],
  ["2025-13", "en", true, "2025-13"],
  ["2025-1", "en", true, "2025-1"],
  ["", "en", true, ""],
])("writes the month %j in %s, with the year %s", (key, language, withYear, text) => {
  expect(formatMonthKey(key, language, withYear)).toBe(text);
});
