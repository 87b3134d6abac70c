/*
 * Opens the monthly story in the desktop window and checks that the window's own buttons still
 * work and stay uncovered.
 */
import { expect } from "@playwright/test";
import { builtClient, signIn, test } from "./served-desk";

test("a month's story leaves the window its buttons", async ({ desk, service }) => {
  const { page, ask } = await desk.start(builtClient);
  await signIn(page, service.samplePerson);
  await page.getByRole("link", { name: "Feed", exact: true }).click();
  await page.getByRole("link", { name: "Your month" }).click();
  const story = page.getByRole("dialog", { name: "Your Month. Wrapped" });
  await expect(story).toBeVisible();

  const controls = page.locator("[data-slot=window-controls]");
  // An open dialog can hide the rest of the page from searches by role, so hidden buttons are
  // included.
  await controls.getByRole("button", { name: "Minimize window", includeHidden: true }).click();
  await expect.poll(() => ask("windows")).toMatchObject({ windows: [{ isMinimized: true }] });
  await expect(story).toBeVisible();
  const [close, above] = await Promise.all([
    story.getByRole("button", { name: "Close" }).boundingBox(),
    controls.boundingBox(),
  ]);
  // Measured downwards: below controls 40 high at 0, the button must start at 40 or lower.
  expect(close?.y).toBeGreaterThanOrEqual((above?.y ?? 0) + (above?.height ?? 0));
});
