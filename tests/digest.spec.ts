/*
 * Tests when the morning digest greets and when it holds back, and how the evening wrap-up puts
 * off or drops what is open. The tests compare what the page shows with the DELETE requests that
 * reached the service, since a removal disappears from the page at once but is sent only later, so
 * that it can be undone.
 */
import { expect, type Page } from "@playwright/test";
import { holdAnswer } from "./held-answer";
import { button, enterAsMaya, test } from "./journey";
import type { TestService } from "./service";

const digest = (page: Page) => page.getByRole("dialog", { name: "While you slept" });

/**
 * Counts each DELETE whatever its path, so a test can see a removal that was sent too early or
 * twice.
 */
const deletions = ({ controls }: TestService) =>
  controls.requests().filter(({ method }) => method === "DELETE").length;

test.describe("whoever hasn't been greeted", () => {
  test.use({ isGreeted: false });

  test("meets the digest once a tab, and removes with it what isn't taken back", async ({
    page,
    service,
  }) => {
    await enterAsMaya(page, service);
    await page.goto("/feed?q=samples");
    const remove = digest(page).getByRole("button", {
      name: /^Remove from the feed: Order the tile samples/,
    });
    await remove.press("Enter");
    await expect(remove).toBeHidden();
    const undo = page.getByRole("region", { name: /^Notices/ }).getByRole("button", { name: "Undo" });
    await expect(undo).toBeVisible();
    // The keys lead to the notice, so a removal can be taken back without a mouse.
    await page.keyboard.press("Alt+t");
    await expect(undo).toBeFocused();
    await undo.press("Enter");
    await expect(remove).toBeVisible();
    // The pressed Undo button goes away with its notice; the focus must land inside the digest
    // instead of getting lost.
    await expect(digest(page).locator(":focus")).toBeVisible();
    await remove.click();
    await button(page, "Start the day").click();
    const task = page.getByRole("link", { name: "Order the tile samples" });
    // The task still stands in the feed while its removal waits to be sent, then goes. The single
    // DELETE counted afterwards shows that the removal taken back earlier was never sent.
    await expect(task).toBeVisible();
    await expect(task).toBeHidden({ timeout: 10_000 });
    expect(deletions(service)).toBe(1);

    await page.reload();
    await expect(page.getByRole("heading", { name: "Feed" })).toBeVisible();
    await expect(digest(page)).toBeHidden();
  });

  test("and has begun to write isn't interrupted", async ({ page, service }) => {
    await enterAsMaya(page, service);
    // With the tasks held back, the first words are written before the digest can be put together.
    // It then offers itself as a link and not as a dialog.
    const tasks = await holdAnswer(page, "/v1/tasks?limit=100");
    await page.goto("/chat");
    await tasks.given;
    await page.getByRole("textbox").first().pressSequentially("By the way");
    tasks.release();
    await expect(page.getByRole("link", { name: "see the digest" })).toBeVisible();
    await expect(digest(page)).toBeHidden();
  });
});

test("what was still open in the evening is put off or dropped, also by whoever leaves at once", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  await page.goto("/feed?done=true&q=wrap-up");
  await page.getByRole("link", { name: /^Evening wrap-up/ }).click();
  await button(page, "Tomorrow").first().press("Enter");
  const moved = page.getByRole("listitem").filter({ hasText: "Moved to tomorrow" });
  await expect(moved).toBeFocused();
  await button(page, "Drop").first().click();
  expect(deletions(service)).toBe(0);
  // Leaving the page must send the waiting removal, not lose it.
  await page.goto("about:blank");
  await expect.poll(() => deletions(service)).toBe(1);
});
