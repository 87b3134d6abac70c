/*
 * Checks which notations of a colour are read and which give null, and that a theme follows from
 * the background's brightness alone.
 */
import { expect, it } from "vitest";
import { parseCssColor, themeFromParams } from "./telegram-theme";

it.each([
  ["#17212b", [23, 33, 43]],
  [" #FfF ", [255, 255, 255]],
  ["rgb(1, 2, 3)", [1, 2, 3]],
  ["rgba(1 2 3 / 50%)", [1, 2, 3]],
  ["rgba(1,2,3,0.5)", [1, 2, 3]],
  ["rgb(1, 2, 256)", null],
  ["#1234", null],
  ["white", null],
  ["", null],
])("reads the colour %j", (text, rgb) => {
  expect(parseCssColor(text)).toEqual(rgb);
});

// A named colour and a missing one both leave the theme undecided.
it("tells Telegram's dark theme from its light one", () => {
  const themes = ["#17212b", "#ffffff", "white"].map((bg_color) => themeFromParams({ bg_color }));
  expect([...themes, themeFromParams({})]).toEqual(["dark", "light", null, null]);
});
