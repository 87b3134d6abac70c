import { expect, type Page } from "@playwright/test";
import { presetGrants } from "~/service/circles/rights";
import { cast } from "~/service/sample/cast";
import { alert, button, enterAs, enterAsMaya, expectInOrder, test } from "./journey";

const { maya, lina } = cast;

const row = (page: Page, name: string) => page.getByRole("listitem").filter({ hasText: name });

/** The feed's cards about residence visas. */
async function cardsInFeed(page: Page) {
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
  await button(page, "Save").click();
  await expect(alert(page, "Pick the expiry date")).toBeVisible();
  await expectInOrder(page);
  await page.getByRole("combobox", { name: "Kind of document" }).click();
  await page.getByRole("option", { name: "Residence visa" }).click();
  await expect(page.getByRole("listbox")).toHaveCount(0);
  await page.getByLabel("Expiry date").fill("2026-10-15");
  await expect(alert(page, "Pick the expiry date")).toBeHidden();
  await page.getByLabel("Name (optional)").fill("Noor");

  // A slip and a refusal leave what was typed.
  await page.keyboard.press("Escape");
  await button(page, "Add a document").click();
  await page.getByLabel("Expiry date").fill("2024-10-15");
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
  await page.keyboard.press("Enter");
  await expect(row(page, "Residence visa")).toContainText("Expired 4 days ago");
  await expect(row(page, "Residence visa").getByRole("button")).toBeFocused();
  await expect(await cardsInFeed(page)).toHaveAccessibleName(/ended on 10 October/);

  await page.goto("/chat?settings=renewals");
  await row(page, "Residence visa").getByRole("button").click();
  await button(page, "Remove").click();
  await expect(page.getByText("Document removed")).toBeVisible();
  await expect(row(page, "Residence visa")).toHaveCount(0);
  await expect(await cardsInFeed(page)).toHaveCount(0);
});

test("a list that can't be read offers another try", async ({ page, service }) => {
  await enterAsMaya(page, service);
  service.controls.fail({ path: "/v1/renewals", times: 2, how: { kind: "refuse", status: 503 } });
  await page.goto("/chat?settings=renewals");
  await alert(page, "Couldn't load your renewals.").getByRole("button").click();
  await expect(row(page, "Trade licence")).toBeVisible();
});

test("a date is the same day west of Greenwich", async ({ browser, service }) => {
  const context = await browser.newContext({ baseURL: service.url, timezoneId: "America/New_York" });
  const page = await context.newPage();
  await enterAsMaya(page, service);
  await page.goto("/chat?settings=renewals");
  await expect(row(page, "Car registration")).toContainText("Expires Oct 21, 2026");
  await context.close();
});

/** What a member's settings ask for in a circle, by section, and to whom it belongs. */
const requests = {
  Profile: { "/v1/me/preferences": "own", "/v1/calendar/copies": "own", "/v1/calendar/feed": "own" },
  Renewals: { "/v1/renewals": "the owner's" },
  Security: { "/v1/auth/mfa": "own" },
} as const;

test("in a circle only the renewals are its owner's", async ({ page, service }) => {
  const token = await enterAs(page, service, lina);
  const headers = { Authorization: `Bearer ${token}` };
  const [{ id }] = await (await page.request.get("/v1/circles", { headers })).json();
  await page.goto(`/feed?settings=general&circle=${id}`);
  await page.getByRole("combobox", { name: "Where new events go" }).click();
  await page.getByRole("option", { name: "Only in ORVIK" }).click();
  await expect(page.getByLabel("Calendar link address")).toHaveValue(/^http/);
  for (const section of Object.keys(requests)) {
    await page.getByRole("navigation", { name: "Settings" }).getByRole("button", { name: section }).click();
  }
  for (const [section, expected] of Object.entries(requests)) {
    const found = () =>
      Object.keys(expected).map((path) => {
        const asked = service.controls.requests().filter((request) => request.path === path);
        const circles = new Set(asked.map(({ circle }) => (circle ? "the owner's" : "own")));
        return [path, [...circles].join()];
      });
    await expect.poll(found, section).toEqual(Object.entries(expected));
  }

  await page.getByRole("navigation", { name: "Settings" }).getByRole("button", { name: "Renewals" }).click();
  await row(page, "Trade licence").getByRole("button").click();
  await page.getByLabel("Name (optional)").fill("The studio");
  await button(page, "Save").click();
  await expect(row(page, "The studio")).toContainText(lina.name);

  service.controls.storeAccess(lina.email, {
    preset: "custom",
    grants: { ...presetGrants.family, tasks: "view" },
  });
  await page.reload();
  await expect(row(page, "Trade licence")).toBeVisible();
  await expect(button(page, "Add a document")).toHaveCount(0);
  await expect(row(page, "Trade licence").getByRole("button")).toHaveCount(0);
  await expect(page.getByText(`${maya.name}`).first()).toBeVisible();
});
