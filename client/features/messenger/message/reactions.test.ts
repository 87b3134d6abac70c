/*
 * Checks `applyReaction` with a table whose lists of reactions are written as short texts.
 */
import { expect, test } from "vitest";
import { applyReaction } from "./reactions";

/**
 * "👍3! 🙏1" becomes 👍 with 3, the user's own, and 🙏 with 1. An empty text gives an empty list, as
 * `filter` drops the empty piece.
 */
const reactions = (text: string) =>
  text
    .split(" ")
    .filter(Boolean)
    .map((chip) => {
      const [, emoji = "", count, mine] = /^(\D+)(\d+)(!?)$/u.exec(chip) ?? [];
      return { emoji, count: Number(count), mine: mine === "!" };
    });

// A number says how many have chosen it, "!" that the user is one of them.
test.each([
  ["the first one", "", "🔥", "🔥1!"],
  ["another instead", "👍3! 🙏1", "🔥", "👍2 🙏1 🔥1!"],
  ["one that others have", "👍1! 🔥2", "🔥", "🔥3!"],
  ["the same again", "🙏1 👍3!", "👍", "🙏1 👍3!"],
  ["a heart that is written otherwise", "❤1", "❤\uFE0F", "❤2!"],
  ["its own back", "👍3! 🔥1", "", "👍2 🔥1"],
  ["the last one back", "👍1!", "", ""],
])("somebody chooses %s", (_, before, emoji, after) => {
  // The order counts too: a new emoji must come last.
  expect(applyReaction(reactions(before), emoji)).toEqual(reactions(after));
});
