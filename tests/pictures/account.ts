import type { Page } from "@playwright/test";
import type { TextKey } from "~/client/i18n/catalogue";
import { cast } from "~/service/sample/cast";
import type { Picture } from "../photograph";

type Say = (key: TextKey) => string;

const address = "/chat?settings=security";

const press = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).click();

async function openDeletion(page: Page, say: Say): Promise<void> {
  await press(page, say("settings:data.delete"));
  await page.getByRole("alertdialog").waitFor();
}

export default [
  { name: "security", address },
  {
    name: "password-refused",
    address,
    async steps(page, say) {
      await page.getByLabel(say("settings:security.currentPasswordLabel"), { exact: true }).fill("amber");
      await page.getByLabel(say("settings:security.newPasswordLabel"), { exact: true }).fill("amber");
      await page.getByLabel(say("settings:security.confirmPasswordLabel"), { exact: true }).fill("lantern");
      await press(page, say("settings:security.passwordAction"));
      await page.getByRole("alert").first().waitFor();
    },
  },
  {
    name: "support-code",
    address,
    async steps(page, say) {
      await press(page, say("settings:dataExport.support.generate"));
      await press(page, say("settings:dataExport.support.copy"));
    },
  },
  {
    name: "deletion",
    address,
    async steps(page, say) {
      await openDeletion(page, say);
      await page.getByPlaceholder(say("settings:data.passwordPlaceholder")).fill("wrong");
      await press(page, say("settings:data.confirm"));
      await page.getByRole("alert").waitFor();
    },
  },
  {
    name: "deletion-second-factor",
    address,
    person: cast.amina,
    async steps(page, say) {
      await openDeletion(page, say);
      await page.getByPlaceholder(say("settings:data.passwordPlaceholder")).fill("amber-lantern-42");
      await press(page, say("settings:data.confirm"));
    },
  },
  {
    name: "deletion-code",
    address,
    async steps(page, say) {
      await openDeletion(page, say);
      await press(page, say("settings:data.password.useCode"));
      await press(page, say("settings:data.code.send"));
      await page.getByLabel(say("settings:data.code.label")).fill("000000");
      await press(page, say("settings:data.code.confirm"));
      await page.getByRole("alert").waitFor();
    },
  },
  {
    name: "deletion-before-the-code",
    address,
    async steps(page, say) {
      await openDeletion(page, say);
      await press(page, say("settings:data.password.useCode"));
    },
  },
] satisfies Picture[];
