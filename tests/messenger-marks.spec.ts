/*
 * Archives a chat as Maya and follows where it can still be seen: not in her plain list, but in
 * Omar's circle and, after she signs out, for Omar in the same browser. The locator `chat` is
 * evaluated anew at each expectation, so one constant serves both people and each navigation.
 */
import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { enterAs, enterAsMaya, signOut, test } from "./journey";

test("a chat that is put away on this device stays in sight in a circle and for everybody else", async ({
  page,
  service,
}) => {
  const token = await enterAsMaya(page, service);
  const circles = await page.request.get("/v1/circles", { headers: { Authorization: `Bearer ${token}` } });
  const [{ id: omarsCircle }] = await circles.json();
  const chat = chatIn(page, "Marina flat");
  await page.goto("/messenger");
  await chat.hover();
  await chat.getByRole("button", { name: "Chat actions" }).click();
  await page.getByRole("menuitem", { name: "Archive", exact: true }).click();
  await expect(chat).toHaveCount(0);

  await page.goto(`/messenger?circle=${omarsCircle}`);
  await expect(chat).toBeVisible();
  await page.goto("/messenger");
  // Another chat is awaited first, because a count of zero would also pass on a list that hasn't
  // loaded yet.
  await expect(chatIn(page, "Nasser kitchen")).toBeVisible();
  await expect(chat).toHaveCount(0);

  await signOut(page);
  await expect(page).toHaveURL(/\/auth/);
  // Omar signs in with the same browser storage next, so Maya's sign-out has to leave no messenger
  // key behind.
  const kept = await page.evaluate(() =>
    Object.keys(localStorage).filter((key) => key.includes("messenger")),
  );
  expect(kept).toEqual([]);
  await enterAs(page, service, cast.omar);
  await page.goto("/messenger");
  await expect(chat).toBeVisible();
});

const chatIn = (page: Page, title: string) =>
  page.getByRole("list", { name: "Chats", exact: true }).getByRole("listitem").filter({ hasText: title });
