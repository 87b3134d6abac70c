/*
 * Checks that a picture's address still answers after one of its two places has closed, and no
 * longer after both have. Five seconds on the clock after each closing leave time for a delayed
 * release.
 */
import { expect } from "@playwright/test";
import { enterAsMaya, test } from "./journey";

test("a picture stays as long as any place shows it, and goes with the last", async ({
  page,
  clock,
  service,
}) => {
  await enterAsMaya(page, service);
  await page.goto("/pages/avatar.html");
  const address = (await page.getByAltText("settings").getAttribute("src")) ?? "";
  await expect(page.getByAltText("menu")).toHaveAttribute("src", address);
  // Any response counts as there; only a rejected fetch, as for a revoked object URL, gives false.
  const isThere = () => page.evaluate((url) => fetch(url).then(Boolean, () => false), address);

  await page.getByRole("button", { name: "Close menu" }).click();
  await clock.runFor(5_000);
  expect(await isThere()).toBe(true);
  await page.getByRole("button", { name: "Close settings" }).click();
  await clock.runFor(5_000);
  expect(await isThere()).toBe(false);
});
