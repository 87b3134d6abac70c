/*
 * Checks which address a page has to start at instead, given its host and path; null leaves it
 * where it is.
 */
import { expect, it } from "vitest";
import { appModeUrlTarget } from "./app-mode-url";

// `/tgx` is redirected while `/tg/chat` stays: sharing the first letters isn't enough.
it.each([
  ["https://tg.orvik.app/?a=1#tgWebAppData=x", "/tg/needs-you?a=1#tgWebAppData=x"],
  ["https://tg.orvik.app/tg/chat", null],
  ["https://tg.orvik.app/tgx", "/tg/needs-you"],
  ["https://orvik.app/tg/today?x=1#y", "/"],
  ["https://orvik.app/chat", null],
  ["https://tgx.orvik.app/tg", "/"],
  ["https://admin.orvik.app/tg", "/"],
  ["app://orvik/tg", null],
])("a page at %s starts at %s", (address, target) => {
  expect(appModeUrlTarget(new URL(address))).toBe(target);
});
