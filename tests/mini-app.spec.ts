/*
 * Checks the mini app's frame of life: signing in from Telegram's launch data, renewing that
 * session, reporting failures and following the theme, back button and language around it.
 * `launch` opens a page that plays Telegram, with the app in an iframe; helpers called on `page`
 * reach Telegram's side, those on `app` the inside. Page time and service time are moved
 * separately, by `clock` and by the service's controls, and the renewal test needs both.
 */
import { expect } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { appAddress, asked, launch, tab } from "./in-telegram";
import { button, enterAsMaya, expectInOrder, test } from "./journey";
import type { TestService } from "./service";

/**
 * Serves both to make sign-ins fail and to pick them from the service's record of requests, so the
 * two can't drift apart.
 */
const signInPath = "/v1/auth/telegram/webapp";

/** How each sign-in so far was answered. */
const signInsOf = ({ controls }: TestService) =>
  controls.requests().flatMap(({ path, status }) => (path === signInPath ? [status] : []));

test("opens signed in, without a trace of the launch in its address, also after a reload", async ({
  page,
}) => {
  const app = await launch(page);
  await expect(tab(app, "Needs you")).toHaveAttribute("aria-current", "page");
  // The end anchor matters: a query or fragment left over from the launch would make this fail.
  expect(appAddress(page)).toMatch(/\/tg\/needs-you$/);

  // The tab is changed before the reload because "Needs you" is where the app starts anyway, and
  // finding it again would prove nothing.
  await tab(app, "Today").click();
  await page.frames()[1]?.evaluate(() => location.reload());
  await expect(tab(app, "Today")).toHaveAttribute("aria-current", "page");
});

test("everybody can use the tabs and the screen of a failure", async ({ page }) => {
  // Five launches: one for Dalia, whose sign-in ends on a failure screen, and one for each of four
  // tabs.
  for (const choices of [
    { as: cast.dalia.id },
    ...["needs-you", "today", "tasks", "chat"].map((name) => ({ open: `/tg/${name}` })),
  ]) {
    await launch(page, choices);
    // The check looks into no frame, so the app stands alone here.
    await page.goto((await page.locator("iframe").getAttribute("src")) ?? "");
    await page.getByRole("button").first().waitFor();
    await expectInOrder(page);
  }
});

test("Telegram's back button leads from a task to its tab, also when the app was opened there", async ({
  page,
}) => {
  // The launch goes straight to a task, so the app has no earlier tab of its own to go back to and
  // must derive it from the task's address.
  const app = await launch(page, { open: "/tg/tasks/one" });
  await button(page, "Back").click();
  await expect(button(page, "Back")).toBeHidden();
  await expect(tab(app, "Tasks")).toHaveAttribute("aria-current", "page");
  expect(appAddress(page)).toMatch(/\/tg\/tasks$/);
});

test("follows Telegram's theme, and Telegram's header the app's colours", async ({ page }) => {
  const app = await launch(page, { theme: "light" });
  const root = app.locator("html");
  const header = page.locator("header");
  // Holds the header styles seen so far. It starts with null, so a header that has no style yet
  // doesn't count as coloured.
  const colors = new Set<string | null>([null]);
  async function expectNewColor() {
    // Polls until the style is one not seen before and then records it. With three calls, the
    // light theme, the other theme and "Classic" must give three different headers; returning to
    // an earlier colour fails.
    await expect.poll(async () => colors.has(await header.getAttribute("style"))).toBe(false);
    colors.add(await header.getAttribute("style"));
  }
  await expect(root).toHaveAttribute("data-theme", "light");
  await expectNewColor();
  await button(page, "Other theme").click();
  await expect(root).not.toHaveAttribute("data-theme");
  await expectNewColor();
  await button(page, "Settings").click();
  await app.getByRole("button", { name: "Classic" }).click();
  await expectNewColor();
  await button(page, "Home bar").click();
  await expect(root).toHaveAttribute("style", /--tg-safe-area-inset-bottom: 34px/);
});

test("speaks the language that its user has chosen elsewhere meanwhile", async ({ page, service }) => {
  const app = await launch(page);
  await expect(tab(app, "Needs you")).toBeVisible();
  const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
  await page.request.patch("/v1/me", { headers, data: { language: "ru" } });
  // The language was changed past the app, so it is still showing the old one. The event makes it
  // look as if the app had come back into view, which is its occasion to ask again.
  await page.frames()[1]?.evaluate(() => window.dispatchEvent(new Event("visibilitychange")));
  await expect(app.getByRole("link", { name: "Сегодня" })).toBeVisible();
});

for (const { choices, title, way, answer } of [
  {
    choices: { as: cast.khalid.id },
    title: "اربط تيليجرام بـ ORVIK أولًا",
    way: "فتح ORVIK",
    answer: /^The app asks to open http/,
  },
  {
    choices: { as: cast.dalia.id },
    title: "This Telegram is linked to more than one account",
    way: "Close",
    answer: "The app asks to be closed.",
  },
  {
    choices: { as: cast.elena.id },
    title: "Этот аккаунт заблокирован",
    way: "Закрыть",
    answer: "The app asks to be closed.",
  },
  {
    choices: { data: "old" },
    title: "Couldn't verify this sign-in",
    way: "Close",
    answer: "The app asks to be closed.",
  },
  {
    choices: { data: "forged" },
    title: "Couldn't verify this sign-in",
    way: "Close",
    answer: "The app asks to be closed.",
  },
]) {
  // The choices stand in the title because "old" and "forged" lead to the same heading, and
  // Playwright refuses two tests of the same title in one file.
  test(`says "${title}" (${Object.values(choices)}) and has a way out`, async ({ page }) => {
    const app = await launch(page, choices);
    await expect(app.getByRole("heading", { name: title })).toBeVisible();
    await app.getByRole("button", { name: way }).click();
    await expect(asked(page)).toHaveText(answer);
  });
}

for (const { status, title } of [
  { status: 503, title: "Signing in from Telegram isn't available right now" },
  { status: 429, title: "Too many sign-in attempts" },
]) {
  test(`a sign-in that fails with ${status} can be tried again`, async ({ page, service }) => {
    const how = { kind: "refuse", status, retryAfterSeconds: 11 } as const;
    // Set before the launch, so that the automatic sign-in at the start is refused and the one
    // from "Try again" is the second.
    service.controls.fail({ path: signInPath, how });
    const app = await launch(page);
    await expect(app.getByRole("heading", { name: title })).toBeVisible();
    await app.getByRole("button", { name: "Try again" }).click();
    await expect(tab(app, "Needs you")).toBeVisible();
  });
}

test("renews its session before that runs out, until Telegram's word is too old", async ({
  page,
  service,
  clock,
}) => {
  const app = await launch(page);
  await expect(tab(app, "Needs you")).toBeVisible();
  // "14:00" is fourteen minutes of page time, enough for the renewal to fall due. The two answers
  // of 200 are the sign-in at launch and this renewal.
  await clock.runFor("14:00");
  await expect.poll(() => signInsOf(service)).toEqual([200, 200]);
  await expect(tab(app, "Needs you")).toBeVisible();

  // Moves only the service's clock, by 86,400 seconds or one day. The next renewal in the page
  // then brings launch data that the service finds too old, and the session ends.
  service.controls.advanceClock(24 * 60 * 60);
  await clock.runFor("14:00");
  await expect(app.getByRole("heading", { name: "Your session has ended" })).toBeVisible();
});

test("a renewal that fails for now leaves everything as it is", async ({ page, service, clock }) => {
  const app = await launch(page);
  await expect(tab(app, "Needs you")).toBeVisible();
  // Set only after the app has signed in, so that it's the renewal that fails and not the launch.
  service.controls.fail({ path: signInPath, how: { kind: "refuse", status: 503 } });
  await clock.runFor("14:00");
  // The failed renewal must be on record before the tab is looked at, or the tab would be seen in
  // its state from before the failure.
  await expect.poll(() => signInsOf(service)).toContain(503);
  await expect(tab(app, "Needs you")).toBeVisible();
});

test("outside Telegram it says where it opens", async ({ page, service }) => {
  // The mini app's own host is opened directly, without the iframe and launch data that `launch`
  // would provide.
  await page.goto(service.url.replace("localhost", "tg.localhost"));
  await expect(
    page.getByRole("heading", { name: "This app opens from the ORVIK bot in Telegram." }),
  ).toBeVisible();
  await page.getByRole("link", { name: "Open the bot" }).click();
  await expect(tab(page.frameLocator("iframe"), "Needs you")).toBeVisible();
});
