import { expect, type Page } from "@playwright/test";
import { button, enterAsMaya, expectInOrder, test } from "./journey";

const composer = (page: Page) => page.getByRole("textbox", { name: "Ask ORVIK anything…" });
const messages = (page: Page) => page.getByRole("log", { name: "Messages" });

async function say(page: Page, text: string) {
  await composer(page).fill(text);
  await page.keyboard.press("Enter");
}

test("a first message begins a chat that keeps its words over a reload", async ({ page, service }) => {
  await enterAsMaya(page, service);
  await page.goto("/chat");
  await expectInOrder(page);
  await say(page, "What can I try?");
  await expect(messages(page)).toContainText("What can I try?");
  await expect(page).toHaveURL(/\/chat\/.+/);
  await expect(composer(page)).toBeFocused();
  await expect(button(page, "Stop")).toHaveCount(0);
  await expectInOrder(page);
  const said = await messages(page).innerText();
  await page.reload();
  await expect(messages(page)).toHaveText(said.replaceAll("\n", ""), { useInnerText: false });
});
