import { expect, type Page } from "@playwright/test";
import { enterAsMaya, expectInOrder, test } from "./journey";

test.beforeEach(({ page, service }) => enterAsMaya(page, service));

/** Opens a chat by its title. */
async function openChat(page: Page, title: string) {
  await page.goto("/messenger");
  await page.getByRole("region", { name: "Chats" }).getByRole("button", { name: title }).first().click();
  return page.getByRole("log", { name: title });
}

/** Goes to the top of what has been read, again and again. Resolves with the furthest that a message moved by itself. */
async function readUpwards(): Promise<number> {
  const painted = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  const scroller = document.querySelector("[role=log]")?.parentElement ?? document.body;
  const rowCount = () => Number(scroller.querySelector("[aria-setsize]")?.getAttribute("aria-setsize"));
  let stray = 0;
  for (let rounds = 0; rounds < 400; rounds++) {
    const count = rowCount();
    scroller.scrollTop = 200;
    await painted();
    const { left, width, top, height } = scroller.getBoundingClientRect();
    const row = document.elementFromPoint(left + width / 2, top + height / 2)?.closest("li");
    const before = row?.getBoundingClientRect().top ?? 0;
    const isMore = [...scroller.querySelectorAll("button")].some((one) => one.textContent === "Show earlier");
    if (!isMore) return stray;
    for (let frames = 0; frames < 300 && rowCount() === count; frames++) await painted();
    await painted();
    stray = Math.max(stray, Math.abs((row?.getBoundingClientRect().top ?? 9999) - before));
  }
  return Number.NaN;
}

test("a long chat is read up to its oldest message and back, and nothing jumps", async ({ page }) => {

  const chat = await openChat(page, "Warehouse 14");
  await expect(chat.getByRole("listitem").last()).toBeInViewport();
  expect(await page.evaluate(readUpwards)).toBeLessThanOrEqual(1);
  await expectInOrder(page);
});
