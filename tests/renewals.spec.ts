/*
 * Drives the renewals section of the settings in a browser and compares what the list, the feed
 * and the service's record of requests say afterwards. The first test takes one document through
 * its whole life, going back and forth between settings and feed, so its steps build on each
 * other. Two short tests cover a refused read and a browser in another time zone. The last one
 * walks the settings as a member of a circle, checks whose data was asked for, then narrows the
 * member's rights. The day counts hold for a clock that stands at 14 October 2026.
 */
import { expect, type Page } from "@playwright/test";
import { presetGrants } from "~/service/circles/rights";
import { cast } from "~/service/sample/cast";
import { holdAnswer } from "./held-answer";
import { alert, button, enterAs, enterAsMaya, expectInOrder, test } from "./journey";

const { lina } = cast;

/**
 * Matches on part of the item's text, so a document can be found by its kind or by its own name.
 * The saved visa answers to both "Noor" and "Residence visa".
 */
const row = (page: Page, name: string) => page.getByRole("listitem").filter({ hasText: name });

/** The feed's cards about residence visas. */
async function cardsInFeed(page: Page) {
  // This leaves the settings, so a test has to open them again before it goes on with the list.
  await page.goto("/feed?q=visa");
  return page.getByRole("article", { name: /^Residence visa/ });
}

test("a document is added, changed and removed, and its card in the feed follows", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  await page.goto("/chat?settings=renewals");
  await expect(row(page, "Car registration")).toContainText("Expires Oct 21, 2026");
  await expect(row(page, "Car registration")).toContainText("7 days left");
  await expectInOrder(page);

  await button(page, "Add a document").click();
  // Saving with no date has to bring the alert. Filling in a date later clears it without another
  // save.
  await button(page, "Save").click();
  await expect(alert(page, "Pick the expiry date")).toBeVisible();
  await expectInOrder(page);
  await page.getByRole("combobox", { name: "Kind of document" }).click();
  await page.getByRole("option", { name: "Residence visa" }).click();
  await expect(page.getByRole("listbox")).toHaveCount(0);
  await page.getByLabel("Expiry date").fill("2026-10-15");
  await expect(alert(page, "Pick the expiry date")).toBeHidden();
  await page.getByLabel("Name (optional)").fill("Noor");

  // A refusal leaves what was typed.
  await page.getByLabel("Expiry date").fill("2024-10-15");
  // With today at 14 October 2026, this date lies almost two years back, beyond the year that is
  // accepted.
  await button(page, "Save").click();
  await expect(page.getByText("Pick an expiry date within the last year")).toBeVisible();
  await expect(page.getByLabel("Name (optional)")).toHaveValue("Noor");
  await page.getByLabel("Expiry date").fill("2026-10-15");
  await button(page, "Save").click();
  await expect(page.getByText("Document saved")).toBeVisible();
  await expect(row(page, "Noor")).toContainText("Expires tomorrow");
  await expect(await cardsInFeed(page)).toHaveAccessibleName(/ends on 15 October/);

  await page.goto("/chat?settings=renewals");
  await row(page, "Residence visa").getByRole("button").press("Enter");
  await page.getByLabel("Expiry date").fill("2026-10-10");
  // The list's answer is held so that the row can be checked before fresh data arrives. Playwright
  // runs the newest matching route first, so the one-time route below lets one read through before
  // the hold matters.
  const list = await holdAnswer(page, "/v1/renewals?status=active");
  // It is read before it is changed, too.
  await page.route("**/v1/renewals?status=active", (route) => route.continue(), { times: 1 });
  await page.keyboard.press("Enter");
  // Checked before the release, so the new date has to show without the held list. From 10 to 14
  // October is 4 days.
  await expect(row(page, "Residence visa")).toContainText("Expired 4 days ago");
  list.release();
  // The fresh list must not take the focus from the row that was edited.
  await expect(row(page, "Residence visa").getByRole("button")).toBeFocused();
  await expect(await cardsInFeed(page)).toHaveAccessibleName(/ended on 10 October/);

  await page.goto("/chat?settings=renewals");
  await row(page, "Residence visa").getByRole("button").click();
  await button(page, "Remove").click();
  await expect(page.getByText("Document removed")).toBeVisible();
  await expect(row(page, "Residence visa")).toHaveCount(0);
  // The row's button is gone with the row, so the focus has to land on something else inside the
  // region and not fall back to the page.
  await expect(page.getByRole("region", { name: "Tracked documents" }).locator(":focus")).toHaveCount(1);
  await expect(await cardsInFeed(page)).toHaveCount(0);
});

test("a list that can't be read offers another try", async ({ page, service }) => {
  await enterAsMaya(page, service);
  // Two reads are refused and a third has to succeed, though the test presses the button just
  // once. The client therefore has to ask more often than the load and the press alone would.
  service.controls.fail({ path: "/v1/renewals", times: 2, how: { kind: "refuse", status: 503 } });
  await page.goto("/chat?settings=renewals");
  await alert(page, "Couldn't load your renewals.").getByRole("button").click();
  await expect(row(page, "Trade licence")).toBeVisible();
});

test("a date is the same day west of Greenwich", async ({ browser, service }) => {
  // Midnight UTC on 21 October is still 20:00 on 20 October in New York. A date read as a moment
  // in time would show a day early here.
  const context = await browser.newContext({ baseURL: service.url, timezoneId: "America/New_York" });
  const page = await context.newPage();
  await enterAsMaya(page, service);
  await page.goto("/chat?settings=renewals");
  await expect(row(page, "Car registration")).toContainText("Expires Oct 21, 2026");
  await context.close();
});

/** What each section of the settings asks for while a member is in a circle, and whose it is. */
const asked = {
  Profile: {
    "PATCH /v1/me/preferences": "own",
    "GET /v1/calendar/copies": "own",
    "POST /v1/calendar/feed": "own",
  },
  Renewals: { "GET /v1/renewals": "the owner's" },
  Security: { "GET /v1/auth/mfa": "own", "GET /v1/me/exports": "own" },
  Appearance: {},
  Notifications: {
    "GET /v1/push/config": "own",
    "GET /v1/push/subscriptions": "own",
    "GET /v1/telegram-bot": "own",
  },
  Experimental: {},
};

test("in a circle only the renewals are its owner's", async ({ page, service }) => {
  const token = await enterAs(page, service, lina);
  const headers = { Authorization: `Bearer ${token}` };
  const [{ id }] = await (await page.request.get("/v1/circles", { headers })).json();
  const openSection = (name: string) =>
    page.getByRole("navigation", { name: "Settings" }).getByRole("button", { name }).click();
  // Keyed by method and path, so when a request is repeated the latest one decides whose it was.
  const whose = () =>
    new Map(
      service.controls
        .requests()
        .map(({ method, path, circle }) => [`${method} ${path}`, circle ? "the owner's" : "own"]),
    );

  await page.goto(`/feed?settings=general&circle=${id}`);
  // The PATCH expected under Profile needs a changed setting, which opening the sections alone
  // doesn't bring.
  await page.getByRole("combobox", { name: "Where new events go" }).click();
  await page.getByRole("option", { name: "Only in ORVIK" }).click();
  await expect(page.getByLabel("Calendar link address")).toHaveValue(/^http/);
  for (const [section, expected] of Object.entries(asked)) {
    await openSection(section);
    for (const [request, owner] of Object.entries(expected)) {
      // Polls because the request may go out some time after the section is opened. Until then the
      // map gives undefined.
      await expect.poll(() => whose().get(request), `${section}: ${request}`).toBe(owner);
    }
  }
  // The screen below the settings is the owner's.
  const below = /conversations|proposals|tasks|events|briefs/;
  // Catches what the table doesn't name: any other request made for the owner, from whichever
  // section, would stay in this list and fail the comparison.
  const ofOwner = [...whose()].filter(([request, owner]) => owner !== "own" && !below.test(request));
  expect(ofOwner).toEqual([["GET /v1/renewals", "the owner's"]]);

  await openSection("Renewals");
  await row(page, "Trade licence").getByRole("button").click();
  await page.getByLabel("Name (optional)").fill("The studio");
  await button(page, "Save").click();
  await expect(row(page, "The studio")).toContainText(lina.name);

  service.controls.storeAccess(lina.email, {
    preset: "custom",
    grants: { ...presetGrants.family, tasks: "view" },
  });
  await page.reload();
  // Waiting for the row comes first, because the two counts of zero below would also hold on a
  // page that is still loading.
  await expect(row(page, "Trade licence")).toBeVisible();
  await expect(button(page, "Add a document")).toHaveCount(0);
  await expect(row(page, "Trade licence").getByRole("button")).toHaveCount(0);
});
