/*
 * Checks which action a key press asks for, in both reading directions. Each row names a press and
 * the action expected from left to right and from right to left.
 */
import { expect, test } from "vitest";
import { shortcutAction } from "./decision-shortcuts";

/**
 * A press without modifiers that nobody has handled yet; each row overrides only what it is about.
 */
const plain = {
  altKey: false,
  ctrlKey: false,
  metaKey: false,
  repeat: false,
  isComposing: false,
  defaultPrevented: false,
};

// Only the arrows differ between the directions. Held down, an arrow still pages, while KeyD does
// nothing.
test.each([
  [{ code: "KeyA" }, "approve", "approve"],
  [{ code: "ArrowRight" }, "next", "previous"],
  [{ code: "ArrowLeft", repeat: true }, "previous", "next"],
  [{ code: "KeyD", repeat: true }, undefined, undefined],
  [{ code: "KeyD", ctrlKey: true }, undefined, undefined],
  [{ code: "KeyA", metaKey: true }, undefined, undefined],
  [{ code: "KeyA", altKey: true }, undefined, undefined],
  [{ code: "KeyA", isComposing: true }, undefined, undefined],
  [{ code: "KeyA", defaultPrevented: true }, undefined, undefined],
  [{ code: "KeyS" }, undefined, undefined],
])("%o asks for %s, or %s from right to left", (press, leftToRight, rightToLeft) => {
  const pressed = { ...plain, ...press };
  expect([shortcutAction(pressed, "ltr"), shortcutAction(pressed, "rtl")]).toEqual([
    leftToRight,
    rightToLeft,
  ]);
});
