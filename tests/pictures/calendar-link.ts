/*
 * Lists the pictures of the calendar settings after one provider has been chosen: the question
 * about copies, the link that follows, and the same place when the service refuses the link. Each
 * entry goes through keepInOrvik first.
 */
import type { Page } from "@playwright/test";
import type { TextKey } from "~/client/i18n/catalogue";
import type { Picture } from "../photograph";

const address = "/chat?settings=general";

async function keepInOrvik(page: Page, text: (key: TextKey) => string) {
  await page.getByRole("combobox", { name: text("settings:calendar.providerLabel") }).click();
  await page.getByRole("option", { name: text("settings:calendar.options.orvik") }).click();
}

export default [
  { name: "copies", address, steps: keepInOrvik },
  {
    name: "link",
    address,
    steps: async (page, text) => {
      await keepInOrvik(page, text);
      await page.getByRole("button", { name: text("settings:calendar.copies.keep") }).click();
      await page.getByText(text("settings:calendar.feed.steps.iphone.third")).scrollIntoViewIfNeeded();
    },
  },
  {
    name: "link-failed",
    address,
    steps: async (page, text, { controls }) => {
      // Set before the choice, so that no request for the feed gets through earlier. Nine refusals
      // leave room for repeated requests, one of which could otherwise bring the link.
      controls.fail({ path: "/v1/calendar/feed", times: 9, how: { kind: "refuse", status: 500 } });
      await keepInOrvik(page, text);
      await page.getByRole("button", { name: text("settings:calendar.copies.keep") }).click();
      await page.getByText(text("settings:calendar.feed.steps.iphone.third")).scrollIntoViewIfNeeded();
    },
  },
] satisfies Picture[];
