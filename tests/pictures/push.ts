/*
 * Lists pictures of turning on push notifications, from the first prompt to the finished settings.
 * The helpers build on each other: openKinds continues from openPrompt, and "result" from
 * openKinds. openSettings takes the other way, with permission already granted. "blocked" has no
 * steps and so keeps the pictures' own browser.
 */
import type { Page } from "@playwright/test";
import type { TextKey } from "~/client/i18n/catalogue";
import { button } from "../journey";
import type { Picture } from "../photograph";
import { playPushBrowser } from "../push-browser";

type Text = (key: TextKey) => string;

/** The pictures' own browser blocks notifications. */
async function openPrompt(page: Page, text: Text) {
  await playPushBrowser(page.context());
  await page.reload();
  await button(page, text("settings:pushPrompt.allow")).waitFor();
}

const openKinds = async (page: Page, text: Text) => {
  await openPrompt(page, text);
  await button(page, text("settings:pushPrompt.allow")).click();
};

const openSettings = async (page: Page, text: Text) => {
  await playPushBrowser(page.context(), { permission: "granted" });
  await page.reload();
  await page.getByRole("switch", { name: text("settings:notifications.pushLabel") }).click();
  // The hint shows that push is on, which the "telegram" picture also relies on before it scrolls.
  await page.getByText(text("settings:notifications.pushOnHint")).waitFor();
};

export default [
  { name: "prompt", address: "/chat", steps: openPrompt },
  { name: "kinds", address: "/chat", steps: openKinds },
  {
    name: "result",
    address: "/chat",
    async steps(page, text) {
      await openKinds(page, text);
      await button(page, text("settings:pushPrompt.enable")).click();
      await button(page, text("settings:pushPrompt.done")).waitFor();
    },
  },
  { name: "on", address: "/chat?settings=notifications", steps: openSettings },
  {
    name: "telegram",
    address: "/chat?settings=notifications",
    async steps(page, text) {
      await openSettings(page, text);
      const telegram = page.getByRole("region", { name: text("settings:groups.telegramBot"), exact: true });
      await telegram.evaluate((element) => element.scrollIntoView({ block: "start" }));
    },
  },
  { name: "blocked", address: "/chat?settings=notifications" },
] satisfies Picture[];
