import { expect } from "@playwright/test";
import type {} from "./avatar-page";
import { test } from "./core-service";

test.use({ pageScript: "tests/avatar-page.tsx" });

test("a picture stays as long as any place shows it, and goes with the last", async ({ signedIn: page }) => {
  await page.clock.install();
  await page.evaluate(() => showPicture());
  const address = (await page.getByAltText("settings").getAttribute("src")) ?? "";
  await expect(page.getByAltText("menu")).toHaveAttribute("src", address);
  const isThere = () => page.evaluate((url) => fetch(url).then(Boolean, () => false), address);

  await page.getByRole("button", { name: "Close menu" }).click();
  await page.clock.runFor(5_000);
  expect(await isThere()).toBe(true);
  await page.getByRole("button", { name: "Close settings" }).click();
  await page.clock.runFor(5_000);
  expect(await isThere()).toBe(false);
});
