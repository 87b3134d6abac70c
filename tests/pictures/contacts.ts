import type { Page } from "@playwright/test";
import { cast, type Person } from "~/service/sample/cast";
import { button } from "../journey";
import type { Picture } from "../photograph";
import type { TestService } from "../service";

/** Opens somebody's card as a user does in the chat. */
async function openCard(page: Page, { controls }: TestService, { name }: Person) {
  controls.assistant.setPace(0);
  const field = page.getByRole("textbox");
  await field.pressSequentially(`@${name.split(" ")[0]}`);
  await page.getByRole("option", { name }).waitFor();
  await page.keyboard.press("Enter");
  await page.keyboard.press("Enter");
  await page.getByRole("log").getByRole("button", { name }).click();
  await page.getByRole("dialog").getByRole("button").nth(3).waitFor();
}

const settings = "/chat?settings=notifications";

export default [
  { name: "card", address: "/chat", steps: (page, _, service) => openCard(page, service, cast.omar) },
  {
    name: "card-end",
    address: "/chat",
    async steps(page, text, service) {
      await openCard(page, service, cast.omar);
      await page.getByLabel(text("memory:contacts.factLabel")).scrollIntoViewIfNeeded();
      await page
        .getByRole("button", { name: text("memory:contacts.factRemove") })
        .nth(1)
        .focus();
    },
  },
  {
    name: "card-wrong",
    address: "/chat",
    async steps(page, text, service) {
      await openCard(page, service, cast.huda);
      await page.getByLabel(text("memory:contacts.nameLabel"), { exact: true }).fill("");
      await button(page, text("memory:contacts.identityAdd")).click();
      await page.getByLabel(text("memory:contacts.birthday.year")).fill("1881");
      await button(page, text("memory:editor.save")).click();
      await page.getByRole("alert").first().waitFor();
    },
  },
  { name: "vips", address: settings },
  {
    name: "add-vip",
    address: settings,
    async steps(page, text) {
      await button(page, text("memory:contacts.vip.add")).click();
      await page.getByRole("dialog").last().getByRole("listitem").first().waitFor();
    },
  },
] satisfies Picture[];
