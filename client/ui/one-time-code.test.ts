/*
 * Checks how codes are brought to plain digits: the first table covers pasted text, the second
 * typed text together with the pattern that a field applies to it.
 */
import { expect, it } from "vitest";
import { normalizePastedCode, normalizeTypedCode, oneTimeCodePattern } from "./one-time-code";

// In the message, 482913 wins over the 2 and the 10 because it is the longest group of digits.
it.each([
  ["a plain code", "482913", "482913"],
  ["a gap", "482 913", "482913"],
  ["a hyphen and line ends", "482-913\n", "482913"],
  ["Arabic digits", "٤٨٢٩١٣", "482913"],
  ["Persian digits", "۴۸۲۹۱۳", "482913"],
  ["a message around it", "Your 2 new codes: 482913. Valid for 10 minutes.", "482913"],
  ["no code", "not a code", ""],
])("takes a pasted code out of %s", (_, pasted, code) => {
  expect(normalizePastedCode(pasted)).toBe(code);
});

it.each([
  ["48", true, "48"],
  ["٤٨", true, "48"],
  ["48 2", true, "482"],
  ["48a", false, "48"],
])("types %s: allowed %s, kept as %s", (typed, allowed, kept) => {
  // As a browser reads the pattern of a field.
  expect(new RegExp(oneTimeCodePattern, "v").test(typed)).toBe(allowed);
  // Independent of the pattern: "48a" is refused above, yet here it still loses its letter and
  // becomes "48".
  expect(normalizeTypedCode(typed)).toBe(kept);
});
