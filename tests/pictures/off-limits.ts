/*
 * Lists pictures of marking mail, chats, senders and labels as off limits. They come in two
 * groups: from an open mail, where openMenu leads to the menu and later pictures go one step
 * further each, and from the privacy settings, where openAdd opens the dialog on one of its tabs.
 * The steps look things up by their translated text, so they work in whichever language the
 * picture is taken.
 */
import type { Page } from "@playwright/test";
import type { TextKey } from "~/client/i18n/catalogue";
import { cast } from "~/service/sample/cast";
import { button } from "../journey";
import type { Picture } from "../photograph";

type Text = (key: TextKey) => string;

const address = "/mail?settings=privacy";

const openAdd = async (page: Page, text: Text, tab: "chat" | "sender" | "label") => {
  await button(page, text("offLimits:settings.add")).click();
  await page.getByRole("tab", { name: text(`offLimits:add.tabs.${tab}`) }).click();
};

const openMenu = async (page: Page, text: Text) => {
  await page.getByRole("button", { name: "Quote 2231, Nasser kitchen" }).click();
  await button(page, text("offLimits:mail.menu")).click();
};

export default [
  { name: "menu", address: "/mail", steps: openMenu },
  {
    name: "confirm",
    address: "/mail",
    async steps(page, text) {
      await openMenu(page, text);
      await page.getByRole("menuitem", { name: text("offLimits:mail.sender.mark") }).click();
    },
  },
  {
    name: "hidden",
    address: "/mail",
    async steps(page, text) {
      await openMenu(page, text);
      await page.getByRole("menuitem", { name: text("offLimits:mail.sender.mark") }).click();
      // Goes one step beyond the "confirm" picture, which stops with the question still open.
      await button(page, text("offLimits:make")).click();
      await page.getByRole("heading", { name: text("offLimits:hidden.title") }).waitFor();
    },
  },
  {
    name: "tags",
    address: "/mail?settings=privacy",
    async steps(page) {
      await page.getByRole("switch").click();
      // Leaves for the messenger only once the switch is off and can be used again, so that the
      // navigation doesn't overtake the change.
      await page.getByRole("switch", { checked: false, disabled: false }).waitFor();
      await page.goto(`/messenger?chat=${cast.salma.chatId}`);
      await page.getByRole("note").waitFor();
    },
  },
  { name: "privacy", address },
  {
    name: "add-chats",
    address,
    async steps(page, text) {
      await openAdd(page, text, "chat");
      // Both names can match, and a click on two elements would be an error, so the first is
      // taken.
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
      // A status element may be there while still empty. Asking for a character that isn't a space
      // waits for its message.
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
