/*
 * Checks that mergedList keeps both the user's edits of a list and those made elsewhere meanwhile.
 */
import { expect, test } from "vitest";
import { mergedList } from "./changed-values";

/**
 * Items have no identity beyond their content, so a correction counts as a removal and an
 * addition: "phone 2" lands at the end.
 */
const before = ["phone 1", "mail", "site"];

test.each([
  [
    "corrected elsewhere, added here",
    [...before, "chat"],
    ["phone 2", "mail", "site"],
    ["mail", "site", "chat", "phone 2"],
  ],
  [
    "corrected here, removed elsewhere",
    ["phone 1", "mail 2", "site"],
    ["phone 1", "mail"],
    ["phone 1", "mail 2"],
  ],
  ["removed here, added elsewhere", ["phone 1"], [...before, "chat"], ["phone 1", "chat"]],
  ["added in both places", [...before, "chat"], ["chat", ...before], [...before, "chat"]],
])("of a list, %s, both changes stay", (_, changed, now, merged) => {
  expect(mergedList(before, changed, now)).toEqual(merged);
});
