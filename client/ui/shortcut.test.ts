/*
 * Checks isShortcut for the letter k against key presses from several keyboard layouts, with and
 * without modifiers.
 */
import { expect, test } from "vitest";
import { isShortcut } from "./shortcut";

/**
 * Each case names only the modifiers that are held and is spread over these. AltGr stands as Ctrl
 * and Alt together, as Windows reports it.
 */
const plain = { ctrlKey: false, metaKey: false, altKey: false };

test.each([
  ["Ctrl+K", { key: "k", code: "KeyK", ctrlKey: true }, true],
  ["⌘K with caps lock", { key: "K", code: "KeyK", metaKey: true }, true],
  ["Ctrl+K where K lies elsewhere", { key: "k", code: "KeyV", ctrlKey: true }, true],
  ["another letter in the place of K", { key: "t", code: "KeyK", ctrlKey: true }, false],
  ["Ctrl+K on a Russian keyboard", { key: "л", code: "KeyK", ctrlKey: true }, true],
  ["Ctrl+K on an Arabic keyboard", { key: "ن", code: "KeyK", ctrlKey: true }, true],
  ["K alone", { key: "k", code: "KeyK" }, false],
  ["AltGr+K", { key: "ĸ", code: "KeyK", ctrlKey: true, altKey: true }, false],
])("%s", (_name, pressed, expected) => {
  expect(isShortcut("k", { ...plain, ...pressed })).toBe(expected);
});
