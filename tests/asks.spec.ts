/*
 * Two browser tests take saved questions through their life: asked again, saved, refused as a
 * duplicate or over the quota, then repeated, renamed and removed. Buttons are found by role and
 * accessible name, and choose reaches one button's menu from the keyboard. Within a test each step
 * builds on the ones before, so a renamed question has to be looked up by its new name from then
 * on.
 */
import { expect, type Page } from "@playwright/test";
import { button, enterAsMaya, expectInOrder, messages, test } from "./journey";

const asks = (page: Page) => page.getByRole("group", { name: "Saved asks" });
/**
 * Without exact, Playwright accepts any part of the name, so "Omar" would also find "What did Omar
 * send?".
 */
const ask = (page: Page, name: string) => asks(page).getByRole("button", { name, exact: true });

async function choose(page: Page, name: string, action: string) {
  // Shift+F10 opens the context menu of whatever has the focus, so the button has to be focused
  // first.
  await ask(page, name).focus();
  await page.keyboard.press("Shift+F10");
  await page.getByRole("menuitem", { name: action }).click();
}

test("a question is asked again in a new chat, and a new one is saved once", async ({ page, service }) => {
  service.controls.assistant.setPace(0);
  await enterAsMaya(page, service);
  await page.goto("/chat");
  await ask(page, "Unpaid invoices").click();
  await expect(messages(page)).toContainText("Which invoices are unpaid?");
  // Waits until the first chat has its own address, so that the second question is asked from an
  // existing chat.
  await expect(page).toHaveURL(/\/chat\/.+/);
  // A double click may begin only one chat: one from the first question and one from this make the
  // 2 requests counted below, and a repeated one would make 3.
  await ask(page, "What did Omar send?").dblclick();
  await expect(messages(page)).toContainText("Nasser kitchen");
  const begun = service.controls
    .requests()
    .filter(({ method, path }) => `${method} ${path}` === "POST /v1/conversations");
  expect(begun).toHaveLength(2);

  const composer = page.getByRole("textbox", { name: "Ask ORVIK anything…" });
  await composer.fill("What is left of the Nassers' budget?");
  await composer.press("Enter");
  const save = page.getByRole("button", { name: "Save as ask" });
  // Waiting for both buttons makes last() the one of the new question, not of the earlier one.
  await expect(save).toHaveCount(2);
  await save.last().click();
  await expect(page.getByText("Saved. It's above the composer")).toBeVisible();
  await save.last().click();
  await expect(page.getByText("Already saved")).toBeVisible();
  // One is added to the four that the other test also starts from, so the second press stored
  // nothing.
  await expect(asks(page).getByRole("button")).toHaveCount(5);
  // The visible text is cut, yet the button is still found by the whole question as its accessible
  // name.
  await expect(ask(page, "What is left of the Nassers' budget?")).toHaveText("What is left of the Nassers…");

  service.controls.fail({
    path: "/v1/asks",
    method: "POST",
    how: { kind: "refuse", status: 409, code: "quota_exceeded", fields: { resource: "asks" } },
  });
  await save.first().click();
  await expect(page.getByText("You have 12 saved asks. Remove one to save another.")).toBeVisible();
});

test("a saved question repeats, gets another name and is removed", async ({ page, service }) => {
  const token = await enterAsMaya(page, service);
  // Only approvals are pushed at first, so the "ask" found later must have come with the saved
  // repeat.
  const preferences = { headers: { Authorization: `Bearer ${token}` }, data: { push_kinds: ["approval"] } };
  await page.request.patch("/v1/me/preferences", preferences);
  await page.goto("/chat");

  await choose(page, "What did Omar send?", "Repeat…");
  await button(page, "Weekly").click();
  await page.getByRole("combobox", { name: "Day" }).click();
  await page.getByRole("option", { name: "Wednesday" }).click();
  await page.getByLabel("Time").fill("");
  await expect(button(page, "Save")).toBeDisabled();
  await page.getByLabel("Time").fill("07:30");
  await expectInOrder(page);
  await button(page, "Save").click();
  // The hour may be written with or without a leading zero.
  await expect(ask(page, "What did Omar send?")).toHaveAccessibleDescription(
    /^Repeats every Wednesday at 0?7:30/,
  );
  const storedKinds = async () =>
    (await (await page.request.get("/v1/me/preferences", preferences)).json()).push_kinds;
  // Asks repeatedly, because the stored list may change a little later than the page.
  await expect.poll(storedKinds).toEqual(["approval", "ask"]);

  await choose(page, "What did Omar send?", "Rename");
  // Two blanks fill the field but don't count as a name.
  await page.getByRole("textbox", { name: "Name" }).fill("  ");
  await expect(button(page, "Save")).toBeDisabled();
  await page.getByRole("textbox", { name: "Name" }).fill(" Omar ");
  await button(page, "Save").click();
  await choose(page, "Omar", "Repeat…");
  await button(page, "Never").click();
  await button(page, "Save").click();
  await expect(ask(page, "Omar")).toHaveAccessibleDescription("");

  await choose(page, "Omar", "Remove");
  await button(page, "Remove").click();
  await expect(ask(page, "Omar")).toHaveCount(0);
  // After a reload the list comes anew, which shows that the removal outlasts the page.
  await page.reload();
  await expect(asks(page).getByRole("button")).toHaveCount(3);
});
