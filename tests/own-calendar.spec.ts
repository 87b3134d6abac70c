/*
 * Takes Maya through the calendar settings: moving new events to ORVIK, clearing the copies on her
 * Google Calendar, and the link by which a phone reads the calendar. The first test follows one
 * long path in which later steps rest on earlier ones, as its last part needs the copies gone. The
 * second makes the service refuse and checks what is not asked for. What the page shows is
 * compared with the service's own events, feed and count of requests.
 */
import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { alert, button, enterAsMaya, expectInOrder, test } from "./journey";
import { timesAsked } from "./service";

const feed = "/v1/calendar/feed";

async function choose(page: Page, calendar: string) {
  await page.getByRole("combobox", { name: "Where new events go" }).click();
  await page.getByRole("option", { name: calendar }).click();
}

test("events move to ORVIK's own calendar, their copies go, and the phone gets a new link", async ({
  page,
  context,
  service,
}) => {
  await context.grantPermissions(["clipboard-read", "clipboard-write"]);
  await enterAsMaya(page, service);
  await page.goto("/chat?settings=general");
  await choose(page, "Only in ORVIK");
  const question = page.getByRole("alertdialog", { name: /ORVIK has put 5 items on your Google Calendar/ });
  // Three items are named and two are summed up, which makes the 5 in the question. Title and date
  // follow each other without a space in the text.
  await expect(question.getByRole("listitem")).toHaveText([
    /^Flight to MuscatOct 16/,
    /^Lunch, MutrahOct 17/,
    /^Flight to DubaiOct 18/,
  ]);
  await expect(question).toContainText("+ 2 more");
  // It comes by itself: keys that were meant for the list of calendars answer nothing.
  await page.keyboard.press("Enter");
  await expectInOrder(page);
  // Reads the calendar anew at each call, so it serves after the refusal, with 5 copies left, and
  // after the removal, with none.
  const copies = () =>
    service.controls
      .calendarOf(cast.maya.email)
      .events()
      .filter(({ inner }) => inner?.isCopy);
  const refusal = { kind: "refuse", status: 409, code: "calendar_failed" } as const;
  service.controls.fail({ path: "/v1/calendar/copies/remove", how: refusal });
  await button(page, "Remove 5 copies").click();
  await expect(page.getByText("The calendar didn't take the change")).toBeVisible();
  expect(copies()).toHaveLength(5);
  await button(page, "Remove 5 copies").click();
  await expect(page.getByText("Copies removed")).toBeVisible();
  expect(copies()).toEqual([]);

  const address = page.getByLabel("Calendar link address");
  // Kept from before the reset, to show afterwards that the old link answers 404 and the new one
  // works.
  const old = await address.inputValue();
  const readFeed = (url: string) => page.request.get(url);
  expect(await (await readFeed(old)).text()).toContain("SUMMARY:Flight to Muscat");
  await button(page, "Copy").click();
  await expect(page.getByText("Link copied")).toBeAttached();
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(old);
  const picture = page.getByRole("img", { name: "QR code" });
  const oldPicture = await picture.innerHTML();
  await expectInOrder(page);

  await button(page, "Reset").click();
  await page
    .getByRole("alertdialog", { name: "Replace the link?" })
    .getByRole("button", { name: "Reset" })
    .click();
  await expect(address).not.toHaveValue(old);
  expect(await picture.innerHTML()).not.toBe(oldPicture);
  expect((await readFeed(old)).status()).toBe(404);
  expect((await readFeed(await address.inputValue())).ok()).toBe(true);

  await expect(page.getByText("Add Subscribed Calendar")).toBeVisible();
  await button(page, "Android").click();
  await expect(page.getByText("From URL")).toBeVisible();

  // Without copies there is nothing to ask.
  await choose(page, "Automatic");
  await expect(address).toBeHidden();
  await choose(page, "Only in ORVIK");
  // The page gives no sign when there are no copies, so the test waits until they have been asked
  // about again. Before that, a missing question would prove nothing.
  await expect.poll(() => timesAsked(service, "/v1/calendar/copies")).toBe(2);
  await expect(address).toBeVisible();
  await expect(page.getByRole("alertdialog")).toHaveCount(0);
});

test("a refused choice goes back and asks nothing; no link is made before its block is shown", async ({
  page,
  service,
}) => {
  const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
  const preferences = "/v1/me/preferences";
  await page.request.patch(preferences, { headers, data: { calendar_provider: "orvik" } });
  await page.goto("/chat?settings=security");
  await expect(page.getByText("Authenticator app")).toBeVisible();
  // ORVIK is already the chosen calendar here, so the link would be wanted if its block were on
  // view; on the security page it must not be asked for.
  expect(timesAsked(service, feed)).toBe(0);

  service.controls.fail({ path: feed, times: 2, how: { kind: "refuse", status: 503 } });
  await page.getByRole("navigation", { name: "Settings" }).getByRole("button", { name: "Profile" }).click();
  await alert(page, "Couldn't load the link.").getByRole("button").click();
  await expect(page.getByLabel("Calendar link address")).toHaveValue(/^http/);

  await choose(page, "Google Calendar");
  service.controls.fail({ path: preferences, method: "PATCH", how: { kind: "refuse", status: 503 } });
  await choose(page, "Only in ORVIK");
  await expect(page.getByText("Couldn't save the setting.")).toBeVisible();
  // The choice made before is the one to fall back to, and with nothing saved there is no reason
  // to look for copies.
  await expect(page.getByRole("combobox", { name: "Where new events go" })).toHaveText("Google Calendar");
  expect(timesAsked(service, "/v1/calendar/copies")).toBe(0);
});
