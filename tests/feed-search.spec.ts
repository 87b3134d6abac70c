/*
 * Types into the feed's search in two places without a pause, then opens a task and returns,
 * checking field and address on the way.
 */
import { expect } from "@playwright/test";
import { enterAsMaya, test } from "./journey";

test("what is typed fast into the feed's search stays where it was typed, and the way back from a task keeps it", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  await page.goto("/feed?view=list");
  await page.getByRole("button", { name: /^Filter/ }).click();
  const field = page.getByRole("searchbox", { name: "Search" });
  await field.pressSequentially("samples");
  // The caret moves before "samples", so text that landed at the end instead would read
  // "samplesthe tile ".
  await field.press("Home");
  await field.pressSequentially("the tile ");
  await expect(field).toHaveValue("the tile samples");
  await expect(page).toHaveURL(/q=the\+tile\+samples/);

  await page.keyboard.press("Escape");
  await page.getByRole("link", { name: "Order the tile samples" }).click();
  await page.getByRole("button", { name: "Back to feed" }).click();
  await expect(page).toHaveURL(/view=list&q=the\+tile\+samples/);
});
