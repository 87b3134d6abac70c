/*
 * Checks that `mergeClasses` knows the theme's own class names well enough to let a later class
 * replace an earlier one. A table covers single cases, one test covers a real button, and the last
 * reads the theme's style sheet to find names that the merge configuration doesn't list.
 */
import { readFileSync } from "node:fs";
import { expect, it } from "vitest";
import { buttonVariants } from "./button";
import { mergeClasses } from "./classes";

// Each row holds a title, the arguments and the expected string.
it.each([
  ["a width of the theme", ["max-w-dialog", "max-w-dialog-sm"], "max-w-dialog-sm"],
  ["a built-in size before a named one", ["text-sm", "text-subtitle"], "text-subtitle"],
  ["a named size before a built-in one", ["text-subtitle", "text-sm"], "text-sm"],
  ["text colours", ["text-muted", "text-memory-project"], "text-memory-project"],
  ["a colour and a named size", ["text-muted", "text-subtitle"], "text-muted text-subtitle"],
  ["a height of the theme and a built-in one", ["h-control-h", "h-12"], "h-12"],
  ["a shadow of the theme and none", ["shadow-raised", "shadow-none"], "shadow-none"],
  ["progress rings", ["bg-circular-progress", "bg-circular-progress-done"], "bg-circular-progress-done"],
  [
    "a ring and a colour beneath it",
    ["bg-circular-progress", "bg-primary"],
    "bg-circular-progress bg-primary",
  ],
  ["a class of no group", ["max-w-dialog", "max-w-dialog-digest"], "max-w-dialog max-w-dialog-digest"],
  ["lists, flags and nothing", ["p-2", null, false, ["m-1", { "p-4": true, "p-6": false }]], "m-1 p-4"],
])("merges %s", (_, classes, merged) => {
  expect(mergeClasses(...classes)).toBe(merged);
});

// The base classes bring `text-sm`, the size `sm` brings `text-subtitle`. Were the latter not
// listed as a font size, `text-sm` would stay beside it.
it("lets a button's size replace the text size of all buttons", () => {
  const small = buttonVariants({ size: "sm" }).split(" ");
  expect(small).toContain("text-subtitle");
  expect(small).not.toContain("text-sm");
});

it("lets a caller replace the theme's sizes, shadows and pictures", () => {
  const sheet = readFileSync(new URL("./styles/tokens.css", import.meta.url), "utf8");
  // Maps a variable's namespace to its class prefix and a built-in class of the same group. The
  // pattern below is built from these keys.
  const replacements: Record<string, [prefix: string, replacement: string]> = {
    text: ["text", "text-sm"],
    shadow: ["shadow", "shadow-none"],
    width: ["w", "w-4"],
    height: ["h", "h-4"],
    "max-width": ["max-w", "max-w-4"],
    "max-height": ["max-h", "max-h-4"],
    margin: ["ms", "ms-4"],
    padding: ["ps", "ps-4"],
    translate: ["translate-x", "translate-x-4"],
    "background-image": ["bg", "bg-none"],
    "transition-duration": ["duration", "duration-0"],
  };
  const token = new RegExp(
    `^ {2}--(${Object.keys(replacements).join("|")})-([a-z\\d]+(?:-[a-z\\d]+)*): `,
    "gm",
  );
  // Collects the themed classes that survive a built-in one. `--max-width-dialog-digest` becomes
  // `max-w-dialog-digest`, which stays beside `max-w-4` and is kept; `max-w-dialog` gives way and
  // is dropped. A new variable in these namespaces therefore fails the test until it is configured
  // or added to the list below.
  const kept = [...sheet.matchAll(token)].flatMap(([, namespace = "", name]) => {
    const [prefix, replacement] = replacements[namespace] ?? [];
    const themed = `${prefix}-${name}`;
    return mergeClasses(themed, replacement) === replacement ? [] : themed;
  });
  // These are given beside another of their kind.
  expect(kept.toSorted()).toEqual([
    "h-integration-row",
    "max-w-content-wide",
    "max-w-dialog-digest",
    "w-mark-hero",
    "w-wordmark-auth",
  ]);
});
