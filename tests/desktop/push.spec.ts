/*
 * Opens the notification settings in the desktop window as a user would, and expects a pointer to
 * the web version beside two switches that are shown but can't be used.
 */
import { expect } from "@playwright/test";
import { builtClient, signIn, test } from "./served-desk";

test("the window says where notifications can be turned on, and offers none itself", async ({
  desk,
  service,
}) => {
  const { page } = await desk.start(builtClient);
  await signIn(page, service.samplePerson);
  await page.getByRole("button", { name: /^Account menu/ }).click();
  await page.getByRole("menuitem", { name: "Settings" }).click();
  await page.getByRole("button", { name: "Notifications", exact: true }).click();
  await expect(page.getByText("turn them on in the web version")).toBeVisible();
  for (const name of ["Browser notifications", "Watches"]) {
    await expect(page.getByRole("switch", { name })).toBeDisabled();
  }
});
