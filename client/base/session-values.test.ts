/*
 * Tries isSafeRedirect with a path of the site, the bare "/", a missing value, and texts with a
 * second slash, a backslash, whitespace or a control character.
 */
import { expect, it } from "vitest";
import { isSafeRedirect } from "./session-values";

it.each([
  ["/chat/x?settings=general", true],
  ["/", false],
  ["//evil.example", false],
  ["/\\evil.example", false],
  ["/ /evil.example", false],
  ["/\t/evil.example", false],
  ["/chat\n/x", false],
  ["https://evil.example", false],
  [null, false],
])("%j as a redirect within the site: %s", (path, isSafe) => {
  expect(isSafeRedirect(path)).toBe(isSafe);
});
