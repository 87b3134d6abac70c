import type { Page } from "@playwright/test";
import type { TextKey } from "~/client/i18n/catalogue";
import { button } from "../journey";
import type { Picture } from "../photograph";

type Text = (key: TextKey) => string;

const address = "/mail?settings=privacy";

const openAdd = async (page: Page, text: Text, tab: "chat" | "sender" | "label") => {
  await button(page, text("offLimits:settings.add")).click();
  await page.getByRole("tab", { name: text(`offLimits:add.tabs.${tab}`) }).click();
};

export default [
  { name: "privacy", address },
  {
    name: "add-chats",
    address,
    async steps(page, text) {
      await openAdd(page, text, "chat");
      await page
        .getByRole("checkbox", { name: /Omar Farouk|Lina Saab/ })
        .first()
        .click();
    },
  },
  {
    name: "add-sender",
    address,
    async steps(page, text) {
      await openAdd(page, text, "sender");
      await page
        .getByRole("textbox", { name: text("offLimits:add.sender.label") })
        .fill("letters@sahl-tiles.example");
      await page.getByRole("status").filter({ hasText: /\S/ }).waitFor();
    },
  },
  {
    name: "add-labels",
    address,
    async steps(page, text) {
      await openAdd(page, text, "label");
      await page.getByRole("checkbox", { name: "Newsletters" }).click();
    },
  },
] satisfies Picture[];
