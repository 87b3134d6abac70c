/*
 * Lists the pictures of the security settings, from the page at rest to a refused password and the
 * stages of deleting the account. The steps find labels and buttons through say, so they work in
 * whichever language a view has. Those that end in an error wait for its alert, and openDeletion
 * brings up the dialog with which every deletion picture begins.
 */
import type { Page } from "@playwright/test";
import type { TextKey } from "~/client/i18n/catalogue";
import { cast } from "~/service/sample/cast";
import { button } from "../journey";
import type { Picture } from "../photograph";

type Say = (key: TextKey) => string;

const address = "/chat?settings=security";

async function openDeletion(page: Page, say: Say): Promise<void> {
  await button(page, say("settings:data.delete")).click();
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
      await button(page, say("settings:security.passwordAction")).click();
      // One submit can bring up several alerts here, as the new password equals the current one
      // and differs from its confirmation. Without first, waitFor would fail on more than one
      // match.
      await page.getByRole("alert").first().waitFor();
    },
  },
  {
    name: "support-code",
    address,
    async steps(page, say) {
      await button(page, say("settings:dataExport.support.generate")).click();
      await button(page, say("settings:dataExport.support.copy")).click();
    },
  },
  {
    name: "deletion",
    address,
    async steps(page, say) {
      await openDeletion(page, say);
      await page.getByPlaceholder(say("settings:data.passwordPlaceholder")).fill("wrong");
      await button(page, say("settings:data.confirm")).click();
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
      // No alert is awaited, since the dialog is meant to go on to its next question; photograph
      // lets the page settle before the shot.
      await button(page, say("settings:data.confirm")).click();
    },
  },
  {
    name: "deletion-code",
    address,
    async steps(page, say) {
      await openDeletion(page, say);
      await button(page, say("settings:data.password.useCode")).click();
      await button(page, say("settings:data.code.send")).click();
      // fill waits for the field to appear, so the sending before it needs no wait of its own.
      await page.getByLabel(say("settings:data.code.label")).fill("000000");
      await button(page, say("settings:data.code.confirm")).click();
      await page.getByRole("alert").waitFor();
    },
  },
  {
    name: "deletion-before-the-code",
    address,
    async steps(page, say) {
      await openDeletion(page, say);
      // Stops before the code is sent, one press short of the entry above.
      await button(page, say("settings:data.password.useCode")).click();
    },
  },
] satisfies Picture[];
