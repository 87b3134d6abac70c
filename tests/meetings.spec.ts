/*
 * Checks what a browser gets of the meetings: a plain link to one ends in the chat, while a page
 * of their own shows the notes. The second test is one long path in which each step builds on the
 * text left by the one before, through a refused save, a slow one and a rewrite, until the meeting
 * is deleted.
 */
import { expect } from "@playwright/test";
import { accountMenu, button, enterAsMaya, expectInOrder, heading, test } from "./journey";

const meetingsPage = "/pages/meetings.html#/meetings";

test("whoever follows a link to a meeting arrives in the chat, and nothing of the meetings is loaded", async ({
  page,
  service,
}) => {
  const loaded: string[] = [];
  // Listens before anything is opened, so that no request is missed.
  page.on("request", (request) => loaded.push(request.url()));
  await enterAsMaya(page, service);
  await page.goto("/feed");
  await page.goto("/meetings/42");
  await expect(page).toHaveURL(/\/chat$/);
  await expect(accountMenu(page, "Maya Haddad")).toBeVisible();
  // The pattern wants assets or v1 before the meeting, so the address /meetings/42 itself doesn't
  // count.
  expect(loaded.filter((url) => /(assets|v1)\/meeting/.test(url))).toEqual([]);
  await page.goBack();
  // Going back once leads to the feed, so the way to the chat has left no entry of its own that
  // would send one forward again.
  await expect(page).toHaveURL(/\/feed$/);
});

test("a browser shows the notes, and keeps what is typed into them", async ({ page, service }) => {
  await enterAsMaya(page, service);
  await page.goto(meetingsPage);
  await expect(page.getByText("Meeting notes need the ORVIK app for Mac.")).toBeVisible();
  await expectInOrder(page);
  await page.getByRole("link", { name: /Studio weekly/ }).click();
  await expect(heading(page, "Decisions")).toBeVisible();
  await button(page, "Transcript").click();
  await expect(page.getByText("Terrazzo is ahead.")).toBeVisible();
  await expectInOrder(page);

  const notes = page.getByRole("textbox", { name: "Your notes" });
  await notes.fill("Terrazzo, 6 mm");
  await expect(button(page, "Rewrite notes")).toBeDisabled();
  // The page keeps its route in the hash: #/meetings/m1 becomes /v1/meetings/m1, the path whose
  // answers are to fail.
  const path = new URL(page.url()).hash.replace("#/", "/v1/");
  service.controls.fail({ path, method: "PATCH", how: { kind: "refuse", status: 503 } });
  await button(page, "Save").click();
  await expect(page.getByText("Couldn't save the change.")).toBeVisible();
  await expect(notes).toHaveValue("Terrazzo, 6 mm");
  // The delay leaves time to type while the save is under way. Its answer must neither overwrite
  // the newer text nor count it as saved.
  service.controls.fail({ path, method: "PATCH", how: { kind: "delay", ms: 300 } });
  await button(page, "Save").click();
  await notes.pressSequentially(" thick");
  await expect(button(page, "Save")).toBeEnabled();
  await button(page, "Save").click();
  await button(page, "Rewrite notes").click();
  await expect(page.getByText("Writing notes…")).toBeVisible();
  service.controls.advanceClock(5);
  await expect(heading(page, "Key points")).toBeVisible();
  await expect(notes).toHaveValue("Terrazzo, 6 mm thick");

  // Whatever circle is open, meetings are read and changed in the user's own space.
  await page.goto(`${page.url()}?circle=cm_ab12`);
  // Only the hash has changed, which doesn't load the page anew, so the reload does.
  await page.reload();
  await expect(notes).toHaveValue("Terrazzo, 6 mm thick");
  await button(page, "Delete meeting").click();
  await page.getByRole("alertdialog").getByRole("button", { name: "Delete meeting" }).click();
  await expect(heading(page, "Meetings")).toBeVisible();
  await expect(page.getByRole("link", { name: /Studio weekly/ })).toBeHidden();
  const circles = service.controls.requests().filter((request) => request.path.startsWith("/v1/meetings"));
  // A set with nothing but null means that no request named a circle; without any request it would
  // be empty and fail.
  expect(new Set(circles.map(({ circle }) => circle))).toEqual(new Set([null]));
});
