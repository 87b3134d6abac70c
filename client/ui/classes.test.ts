import { expect, it } from "vitest";
import { buttonVariants } from "./button";
import { mergeClasses } from "./classes";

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

it("lets a button's size replace the text size of all buttons", () => {
  const small = buttonVariants({ size: "sm" }).split(" ");
  expect(small).toContain("text-subtitle");
  expect(small).not.toContain("text-sm");
});
