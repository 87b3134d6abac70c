/*
 * Follows where the keyboard focus goes when the element that held it disappears: a decided card,
 * a closed form, a deleted chat, a space that is left. The tests press Enter on controls instead
 * of clicking, and then ask which element has the focus. Locators are resolved anew at each use,
 * so names are read before a change moves the positions.
 */
import { expect, type Page } from "@playwright/test";
import { accountMenu, button, composer, enterAsMaya, test } from "./journey";

const card = (page: Page, title: string) => page.getByRole("article", { name: title, exact: true });

test.beforeEach(({ page, service }) => enterAsMaya(page, service));

test("whoever decides cards by keyboard goes on with the next, and stays on one whose form closes", async ({
  page,
}) => {
  await page.goto("/feed");
  const cards = page.locator("[data-card]");
  await expect(cards.nth(2)).toBeVisible();
  // Titles are noted before anything is dismissed, because afterwards the same index stands for
  // another card.
  const titles = await cards.evaluateAll((all) => all.map((card) => card.ariaLabel ?? ""));
  // The second card is decided, not the first, so that going on to the next differs from going
  // back to the top of the list.
  const [, second = "", third = ""] = titles;
  await card(page, second).getByRole("button", { name: "Dismiss" }).press("Enter");
  await page.getByRole("menuitem", { name: "Not relevant" }).press("Enter");
  await expect(card(page, third)).toBeFocused();

  const reply = page
    .getByRole("article")
    .filter({ has: button(page, "Edit") })
    .first();
  await reply.getByRole("button", { name: "Edit" }).press("Enter");
  await button(page, "Cancel").press("Enter");
  await expect(reply).toBeFocused();
});

test("a deleted chat leaves the focus to the next one", async ({ page }) => {
  await page.goto("/chat");
  const chats = page.getByRole("listitem").filter({ has: button(page, "Chat actions") });
  const next = chats.nth(1).getByRole("link");
  // After the deletion the second place belongs to another chat, so the next one is looked for by
  // its title.
  const title = await next.innerText();
  await chats.first().getByRole("button", { name: "Chat actions" }).press("Enter");
  await page.getByRole("menuitem", { name: "Delete" }).press("Enter");
  await page.getByRole("alertdialog").getByRole("button", { name: "Delete" }).press("Enter");
  await expect(page.getByRole("link", { name: title })).toBeFocused();
});

test("another space begins at its top", async ({ page }) => {
  await page.goto("/chat");
  // The focus starts in the composer, which shows that reaching the main region below is a real
  // move.
  await expect(composer(page)).toBeFocused();
  await accountMenu(page, "Maya").press("Enter");
  await page.getByRole("menuitemradio", { name: "Omar Farouk's circle" }).press("Enter");
  await expect(page.getByText("In Omar Farouk's circle · Custom")).toBeVisible();
  await expect(page.getByRole("main")).toBeFocused();
});
