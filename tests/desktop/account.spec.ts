import { expect, type Page } from "@playwright/test";
import { accountMenu, button } from "../journey";
import { BUILT_CLIENT, home, signIn, test } from "./served-desk";

const next = "quiet-harbour-77";

async function openSecurity(page: Page) {
  await accountMenu(page, "Maya Haddad").click();
  await page.getByRole("menuitem", { name: "Open settings" }).click();
  await button(page, "Security").click();
}

test("a new password keeps the session over a restart, and a deleted account ends it", async ({
  desk,
  service,
}) => {
  const { password } = service.samplePerson;
  const first = await desk.start(BUILT_CLIENT);
  await signIn(first.page, service.samplePerson);
  await openSecurity(first.page);
  await first.page.getByLabel("Current password", { exact: true }).fill(password);
  await first.page.getByLabel("New password", { exact: true }).fill(next);
  await first.page.getByLabel("Confirm new password").fill(next);
  await button(first.page, "Change password").click();
  await expect(first.page.getByText("Password updated")).toBeVisible();
  await first.quit();

  const second = await desk.start(BUILT_CLIENT);
  await button(second.page, "Start the day").click();
  await expect(home(second.page)).toBeVisible();
  await openSecurity(second.page);
  await button(second.page, "Delete").click();
  await second.page.getByRole("alertdialog").getByLabel("Current password").fill(next);
  await button(second.page, "Delete for good").click();
  await expect(second.page.getByText("Account deleted.")).toBeVisible();
  await expect(button(second.page, "Sign in")).toBeVisible();
  await second.quit();

  const { page } = await desk.start(BUILT_CLIENT);
  await expect(button(page, "Sign in")).toBeVisible();
});
