/*
 * Follows links to chats, tasks, mails and folders that don't exist, as somebody with an old
 * bookmark would, and expects a plain sentence and the right address each time. The table gives
 * the cases, and one loop runs through them in the same page. After that come single cases: a
 * circle's address that is quietly replaced by the chat, and ways on from there by link and
 * keyboard.
 */
import { expect } from "@playwright/test";
import { idOf } from "~/service/core/ids";
import { cast } from "~/service/sample/cast";
import { button, enterAsMaya, test } from "./journey";

const omarsCircle = `circle=cm_${idOf(cast.omar.id, cast.maya.id)}`;

/** An address, what is said to whoever follows it, and where they are then, if that is somewhere else. */
const oldLinks: readonly [address: string, text: string, arrival?: string][] = [
  ["/chat/gone", "Chat not found"],
  ["/feed/gone", "Task not found"],
  ["/mail?id=gone", "Message not found."],
  ["/messenger?chat=gone", "Pick a chat on the left."],
  ["/memory?contact=gone", "Contact not found"],
  ["/storage?provider=onedrive&folder=gone", "Folder not found"],
  [`/storage?${omarsCircle}`, "Not available in this circle", `/feed?${omarsCircle}`],
];

test("a link to what is gone or closed says so, and whoever followed it can go on", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  // A row without an arrival expects the address to stay as it was followed, so /chat/gone has to
  // remain /chat/gone.
  for (const [address, text, arrival = address] of oldLinks) {
    await page.goto(address);
    await expect(page.getByText(text, { exact: true })).toBeVisible();
    await expect(page).toHaveURL(arrival);
  }
  // Whoever wasn't inside a circle isn't told that it has closed.
  await page.goto("/mail?circle=cm_0ff");
  await expect(page.getByRole("textbox")).toBeFocused();
  await expect(page).toHaveURL("/chat");
  await expect(page.getByText(/has ended/)).toHaveCount(0);
  await page.goto("/chat/gone");
  await page.getByRole("main").getByRole("link", { name: "New chat" }).click();
  await expect(page.getByRole("textbox")).toBeFocused();

  await page.goto("/feed");
  await button(page, "Open the meeting").press("Enter");
  await expect(page).toHaveURL("/calendar?date=2026-10-14");
  await expect(page.getByRole("main")).toBeFocused();
});
