/*
 * Checks the search dialog from the keyboard and on a phone: what it finds, what is highlighted,
 * and where Enter leads. Most tests open it through one helper and then type. Answers are held,
 * refused or changed on the way to show that results from several places arrive independently,
 * while the highlight stays with the result it was on. The last test cuts the network before the
 * dialog is first opened.
 */
import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { holdAnswer } from "./held-answer";
import { button, enterAsMaya, expectInOrder, heading, test } from "./journey";
import { type TestService, timesAsked } from "./service";

const field = (page: Page) => page.getByPlaceholder("What are you looking for?");
const group = (page: Page, name: string) => page.getByRole("group", { name, exact: true });
/**
 * Reads the highlight from the selected state of an option. The checks on its text need exactly
 * one match, so two highlighted options would fail them.
 */
const highlighted = (page: Page) => page.getByRole("option", { selected: true });

async function openSearch(page: Page, service: TestService, address = "/feed") {
  await enterAsMaya(page, service);
  await page.goto(address);
  // A key press goes straight to the page without waiting for anything, so the screen has to be up
  // before the shortcut is sent.
  await page.getByRole("button", { name: "Search everywhere" }).waitFor();
  await page.keyboard.press("Control+K");
  await field(page).waitFor();
}

test("what is found stands by its place, and the arrow keys lead there", async ({ page, service }) => {
  await openSearch(page, service);
  await expect(page.getByText("Type at least two characters.")).toBeVisible();
  // The spaces around the word must not spoil the search, yet they stay in the field when it is
  // opened again.
  await field(page).fill(" lisbon ");
  await expect(group(page, "Mail").getByRole("option")).toHaveCount(2);
  await expect(group(page, "Memory").getByRole("option")).toHaveCount(4);
  await expectInOrder(page);

  await page.keyboard.press("Escape");
  await expect(field(page)).toBeHidden();
  await page.keyboard.press("Control+K");
  await expect(field(page)).toHaveValue(" lisbon ");
  await expect(highlighted(page)).toContainText("Lisbon in November");
  await page.keyboard.press("ArrowDown");
  await page.keyboard.press("ArrowDown");
  await expect(highlighted(page)).toContainText("In November Lisbon fills with people who waited.");
  await page.keyboard.press("Enter");
  await expect(page).toHaveURL(`/messenger?chat=${cast.rita.chatId}`);
  await page.keyboard.press("Control+K");
  // Closing with Escape kept the text, but following a result clears it.
  await expect(field(page)).toHaveValue("");

  await field(page).fill("quote 2231.pdf");
  await group(page, "Files").getByRole("option").click();
  // Typed in small letters, the file is still found, and the address carries its name as it is
  // written, with a plus for the space.
  await expect(page).toHaveURL("/mail?tab=files&q=Quote+2231.pdf");
});

test("a phone that is turned keeps the search, and the focus comes back", async ({ page, service }) => {
  const [upright, across] = [
    { width: 390, height: 800 },
    { width: 800, height: 390 },
  ];
  await enterAsMaya(page, service);
  await page.setViewportSize(upright);
  await page.goto("/feed");
  await button(page, "Open sidebar").click();
  await page.getByRole("button", { name: "Search everywhere" }).click();
  await field(page).fill("lisbon");
  // Turning the phone changes the layout while the dialog is open, and the typed text has to
  // outlive that.
  await page.setViewportSize(across);
  await expect(field(page)).toHaveValue("lisbon");
  await page.setViewportSize(upright);
  await page.keyboard.press("Escape");
  // The search was opened from a button inside the sidebar, so the focus goes to the button that
  // opens the sidebar.
  await expect(button(page, "Open sidebar")).toBeFocused();
});

test("Enter takes what is highlighted, whatever arrives meanwhile, and nothing of an older text", async ({
  page,
  service,
}) => {
  await openSearch(page, service);
  // Holds back the mails alone, so the other places fill the list first and the mails come in
  // after the highlight has moved.
  const mails = await holdAnswer(page, "/v1/mail/search?q=lisbon&limit=6");
  await field(page).fill("lisbon");
  await expect(group(page, "Telegram")).toBeVisible();
  await page.keyboard.press("ArrowDown");
  mails.release();
  await expect(group(page, "Mail")).toBeVisible();
  await expect(highlighted(page)).toContainText("Rita Sousa");

  await field(page).fill("permit");
  // Pressed right after the text changes, while the highlight could still belong to "lisbon". This
  // Enter must not open an old result. The second one, after the permit is highlighted, does the
  // opening.
  await page.keyboard.press("Enter");
  await expect(highlighted(page)).toContainText("Permit 88-1204");
  await page.keyboard.press("Enter");
  await expect(page).toHaveURL(/\/mail\?id=/);
});

test("a place that can't be searched says so and is tried again; only all answers together are nothing", async ({
  page,
  service,
}) => {
  await openSearch(page, service);
  service.controls.fail({ path: "/v1/mail/search", times: 2, how: { kind: "refuse", status: 500 } });
  await field(page).fill("cardboard city");
  await expect(group(page, "Mail")).toHaveText(/Couldn't search here/);
  // One place has failed, so it isn't known yet that there is nothing to find.
  await expect(page.getByText("Nothing found.")).toBeHidden();
  // The arrow key reaches the failed place's entry like a result, and Enter there asks again. Both
  // refusals have to be spent before the mail can show.
  await page.keyboard.press("ArrowDown");
  await page.keyboard.press("Enter");
  await expect(group(page, "Mail").getByRole("option")).toContainText("Class 4B");

  await field(page).fill("cardboard ship");
  await expect(page.getByText("Nothing found.")).toBeVisible();
});

test("in a circle only what it allows is searched", async ({ page, service }) => {
  // Signs in ahead of the helper because the circle's id is needed for the address that is opened.
  const token = await enterAsMaya(page, service);
  const circles = await page.request.get("/v1/circles", { headers: { Authorization: `Bearer ${token}` } });
  const [{ id }] = await circles.json();
  await openSearch(page, service, `/feed?circle=${id}`);
  await field(page).fill("lift");
  await expect(group(page, "Mail").getByRole("option").first()).toContainText("No lift before February");
  await expect(group(page, "Telegram")).toBeVisible();
  // Zero means something only after the search has run, which the mail and Telegram results above
  // show. The counts cover everything asked of the service so far, not just this search.
  expect(["/v1/memories", "/v1/media"].map((path) => timesAsked(service, path))).toEqual([0, 0]);
});

test("a mail that arrives is found while the search stands open, in every tab", async ({
  page,
  context,
  service,
}) => {
  await openSearch(page, service);
  const tab = await context.newPage();
  await openSearch(tab, service);
  for (const one of [page, tab]) {
    await field(one).fill("smoked oak");
    await expect(highlighted(one)).toContainText("Quote 2231");
  }
  const { samplePerson, controls } = service;
  // Both tabs already show results for these words, and nothing is typed again, so the open search
  // has to pick up the new mail by itself.
  controls.receiveMail(samplePerson.email, { from: cast.samir, subject: "Smoked oak", text: "It is sold." });
  for (const one of [page, tab]) {
    await expect(group(one, "Mail").getByRole("option").first()).toContainText("It is sold.");
    // The new mail stands first in its group, but the highlight stays with the older result and
    // not with the first position.
    await expect(highlighted(one)).toContainText("Quote 2231");
  }
});

test("a dialog whose code can't be had leaves the screen as it is, and opens once it can", async ({
  page,
  context,
  service,
}) => {
  await enterAsMaya(page, service);
  await page.goto("/feed");
  await page.getByRole("button", { name: "Search everywhere" }).waitFor();
  // Has to be in the page before the network goes, as it couldn't be fetched afterwards. Being
  // attached is enough, since a region with nothing in it may count as not visible.
  await page.getByRole("region", { name: /^Notices/ }).waitFor({ state: "attached" });
  await context.setOffline(true);
  await page.keyboard.press("Control+K");
  await expect(page.getByText("Could not reach the server.")).toBeVisible();
  await expect(heading(page, "Feed")).toBeVisible();
  await context.setOffline(false);
  // The same shortcut has to work without a reload, so the failed attempt must leave nothing
  // behind that blocks the next.
  await page.keyboard.press("Control+K");
  await expect(field(page)).toBeFocused();
});
