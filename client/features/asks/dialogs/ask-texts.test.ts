/*
 * Pins how askChipText counts and shortens a label.
 */
import { expect, test } from "vitest";
import { askChipText } from "./ask-texts";

// 28 emoji are 56 UTF-16 units yet fit whole. The last row's cut falls after the space, which is
// dropped before the ellipsis.
test.each([
  ["🙂".repeat(28), "🙂".repeat(28)],
  ["🙂".repeat(29), `${"🙂".repeat(27)}…`],
  [`${"a".repeat(26)} bcd`, `${"a".repeat(26)}…`],
])("a chip has room for 28 characters: %s", (label, text) => {
  expect(askChipText(label)).toBe(text);
});
