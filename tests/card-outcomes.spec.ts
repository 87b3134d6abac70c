/*
 * Decides on Maya's cards in the feed and in the chat, and checks both what the page then shows
 * and what the service really did, by its mails, calendar and record of requests. Most tests
 * search for a card by its title, press its buttons and wait for it to leave the list. Where an
 * answer must get lost or come late, a route is set up before the button is pressed. Cards that
 * were put off come back when a test moves the service's clock on.
 */
import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { enterAsMaya, test } from "./journey";

/** The feed holds only what is near the window, so a card is searched for. */
async function findCard(page: Page, title: string, filter = "") {
  // A filter brings its own "&" along: "done=true&" leads to `/feed?done=true&q=…`. Titles hold
  // blanks and commas, so they are encoded.
  await page.goto(`/feed?${filter}q=${encodeURIComponent(title)}`);
  // A locator is looked up anew at each use. The same one therefore finds the card again after a
  // later search, or after it has come back.
  return page.getByRole("article", { name: title });
}

/** What came of a card. */
const findOutcome = (page: Page, title: string) => findCard(page, title, "done=true&");

test("a reply whose answer got lost isn't sent twice", async ({ page, service }) => {
  const { samir } = cast;
  await enterAsMaya(page, service);
  const oak = await findCard(page, "Samir Aziz holds the oak until noon");
  const send = oak.getByRole("button", { name: "Send" });

  // Until the user sends it again, the list can't be read either.
  let failures = 0;
  let isCut = false;
  await page.route("**/v1/proposals?*", (route) => {
    // Reads of the list pass until the answer to the decision is lost, and fail from then on until
    // the test lifts the cut.
    if (!isCut) return route.continue();
    failures += 1;
    return route.fulfill({ status: 503 });
  });
  await page.route(
    "**/accept",
    async (route) => {
      // The request does reach the service, which sends the reply. Only the answer is kept from
      // the page.
      await route.fetch();
      // Cut before the abort, or the page could read the list in between and learn that the reply
      // went out.
      isCut = true;
      await route.abort("connectionfailed");
    },
    { times: 1 },
  );
  await send.click();
  await expect(page.getByText("Could not reach the server.")).toBeVisible();
  // Waits until several reads have failed, so that the page can't have found out by itself before
  // the second press.
  await expect.poll(() => failures).toBeGreaterThanOrEqual(4);
  isCut = false;
  // `force` skips Playwright's wait for the button to be ready for a click.
  await send.click({ force: true });
  await expect(oak).toHaveCount(0);
  await expect(await findOutcome(page, "Samir Aziz holds the oak until noon")).toContainText("Reply sent");
  expect(service.controls.mails(samir.email)).toHaveLength(1);
  // The one request is the first, passed on by the route. The route works only once, so a second
  // would have reached the service and been counted.
  expect(service.controls.requests().filter(({ path }) => path.endsWith("/accept"))).toHaveLength(1);
});

test("what was done all the same isn't called a failure", async ({ page, service }) => {
  await enterAsMaya(page, service);
  const oak = await findCard(page, "Samir Aziz holds the oak until noon");
  // Here every answer to a decision is lost, but the list can still be read, so the page can see
  // there that the card is done.
  await page.route("**/accept", async (route) => {
    await route.fetch();
    await route.abort("connectionfailed");
  });
  await oak.getByRole("button", { name: "Send" }).click();
  await expect(oak).toHaveCount(0);
  expect(service.controls.mails(cast.samir.email)).toHaveLength(1);
  // Looked for after the card has gone, since a count of 0 would also pass before any message had
  // time to appear.
  await expect(page.getByText("Could not reach the server.")).toHaveCount(0);
});

test("a held reply gets the file that it missed and goes out", async ({ page, service }) => {
  const { omar } = cast;
  await enterAsMaya(page, service);
  const plan = await findCard(page, `The lighting plan for ${omar.name}`);
  const send = plan.getByRole("button", { name: "Send" });
  await send.click();
  // The first press sends nothing: the card stays, with this finding on it.
  const finding = plan.getByText("The text speaks of a file, but none is attached.");
  await expect(finding).toBeVisible();

  // Waited for before the click, as the event could otherwise pass unnoticed.
  const chooser = page.waitForEvent("filechooser");
  await plan.getByRole("button", { name: "Choose a file" }).click();
  await (await chooser).setFiles({
    name: "Lighting plan.pdf",
    mimeType: "application/pdf",
    buffer: Buffer.from("36 spots"),
  });
  await expect(finding).toHaveCount(0);
  await expect(plan).toContainText("Lighting plan.pdf");
  await send.click();
  await expect(plan).toHaveCount(0);
  // An array has to match in length too, so this also proves that only one mail went out.
  expect(service.controls.mails(omar.email)).toMatchObject([{ files: ["Lighting plan.pdf"] }]);
});

test("a card is put off, turned down with a note, done and taken back", async ({ page, service }) => {
  await enterAsMaya(page, service);
  const parking = await findCard(page, "The studio's parking ended on 10 October");
  await parking.getByRole("button", { name: "Not mine" }).click();
  await expect(page.getByText("Removed", { exact: true })).toBeVisible();
  await expect(parking).toHaveCount(0);
  // The result isn't needed: `parking` goes by the same title and finds the card among the
  // outcomes.
  await findOutcome(page, "The studio's parking ended on 10 October");
  await parking.getByRole("button", { name: "Undo" }).click();
  await expect(page.getByText("Undone")).toBeVisible();

  // Undo was pressed among the outcomes, so the card is searched for again among the open ones.
  await findCard(page, "The studio's parking ended on 10 October");
  await parking.getByRole("button", { name: "Later" }).click();
  await page.getByRole("menuitem", { name: "In an hour" }).click();
  await expect(page.getByText("I'll bring it back later")).toBeVisible();
  await expect(parking).toHaveCount(0);

  const watch = await findCard(page, "Flights to Lisbon: 2,240, and you wait for 2,000");
  await watch.getByRole("button", { name: "Dismiss" }).click();
  await page.getByRole("menuitem", { name: "Other" }).click();
  await page.getByRole("dialog").getByRole("textbox").fill("Booked by train");
  await page.getByRole("dialog").getByRole("button", { name: "Send" }).click();
  await expect(page.getByText("Thanks, noted")).toBeVisible();
  await expect(watch).toHaveCount(0);

  // The hour chosen under "Later", in seconds.
  service.controls.advanceClock(60 * 60);
  // A search as wide as this would find the flights card as well, whose title has an "o". Waiting
  // for the first card keeps the count of 0 from passing on a page that is still empty.
  await page.goto("/feed?q=o");
  await expect(page.getByRole("article").first()).toBeVisible();
  await expect(watch).toHaveCount(0);
  await findCard(page, "The studio's parking ended on 10 October");
  await expect(parking.getByRole("button", { name: "Not mine" })).toBeVisible();
});

test("a changed reply stays as it was typed, and goes out once", async ({ page, service }) => {
  const { samir } = cast;
  await enterAsMaya(page, service);
  const oak = await findCard(page, "Samir Aziz holds the oak until noon");
  await oak.getByRole("button", { name: "Edit" }).click();
  const text = oak.getByRole("textbox", { name: "Message" });
  await text.fill("The 12th holds.");
  // Escape mustn't throw the typed text away, nor may leaving for a new chat and coming back.
  await text.press("Escape");
  await page.getByRole("link", { name: "New chat" }).click();
  await expect(oak).toHaveCount(0);
  await page.goBack();
  await expect(text).toHaveValue("The 12th holds.");
  await expect(oak).toContainText(samir.email);
  // Two quick presses must lead to one mail, and the second mustn't bring up a message that the
  // card was already handled.
  await oak.getByRole("button", { name: "Send" }).dblclick();
  await expect(oak).toHaveCount(0);
  expect(service.controls.mails(samir.email)).toMatchObject([{ text: "The 12th holds." }]);
  await expect(page.getByText("This was already handled.")).toHaveCount(0);
});

test("meetings on a holiday change as approved, and one that failed is tried again", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  const clash = await findCard(page, "Three meetings fall on National Day");
  await clash.getByRole("button", { name: "Review 3 changes" }).click();
  await page.getByRole("combobox", { name: "Starts" }).click();
  await page.getByRole("option", { name: "14:00" }).click();
  // A double click may go only one step on: the changes still have to be approved on their own.
  await page.getByRole("button", { name: "Continue" }).dblclick();
  await expect(page.getByRole("dialog")).toContainText("14:00 – 15:30, and send the note to 2 guests");
  await page.getByRole("button", { name: "Approve these changes" }).click();
  await expect(clash.getByRole("alert")).toContainText("The calendar didn't take the change.");
  // A function, so that each call reads the calendar as it is then, before and after the second
  // try.
  const photographs = () =>
    service.controls
      .calendarOf(cast.maya.email)
      .events()
      .find(({ title }) => title.endsWith("photographs"));
  // The refused move has left the meeting on its old day, 2 December.
  expect(photographs()?.start).toContain("2026-12-02T");
  await clash.getByRole("button", { name: "Try the move again" }).click();
  await expect(clash).toHaveCount(0);
  // The second try keeps the time chosen in the dialog: 14:00 to 15:30, now on 4 December.
  expect(photographs()).toMatchObject({
    start: "2026-12-04T14:00:00+04:00",
    end: "2026-12-04T15:30:00+04:00",
  });
  // One mail, though the changes took two tries.
  expect(service.controls.mails(cast.huda.email)).toHaveLength(1);
});

test("a card that comes while one is asked about all others isn't cleared", async ({ page, service }) => {
  const { advanceClock, changeTask } = service.controls;
  await enterAsMaya(page, service);
  const parking = await findCard(page, "The studio's parking ended on 10 October");
  await parking.getByRole("button", { name: "Later" }).click();
  await page.getByRole("menuitem", { name: "In an hour" }).click();
  await expect(parking).toHaveCount(0);
  await page.goto("/chat?proactivity=true");
  await page.getByRole("button", { name: "Clear all" }).click();
  await expect(page.getByRole("alertdialog")).toContainText("1 card your circle prepared stays");
  // The hour passes while the question is still open, so the card returns after the user was asked
  // and isn't among those agreed to.
  advanceClock(60 * 60);
  changeTask(cast.maya.email, "Pay invoice 0412", {});
  // Being in the page is enough while the dialog is open. That the card can be seen is checked
  // after the clearing.
  await expect(page.getByText("The studio's parking ended on 10 October")).toBeAttached();
  await page.getByRole("button", { name: "Clear all" }).click();
  await expect(page.getByText(/^Cleared \d+ cards$/)).toBeVisible();
  await expect(parking).toBeVisible();
});

test("a card whose decision is on its way isn't cleared with the others", async ({ page, service }) => {
  await enterAsMaya(page, service);
  await page.goto("/chat?proactivity=true");
  // Listens before anything is pressed, because the route below holds the decision back until this
  // answer has come.
  const cleared = page.waitForResponse("**/v1/proposals/clear");
  await page.route("**/accept", async (route) => {
    await cleared;
    await route.continue();
  });
  const oak = page.getByRole("article", { name: "Samir Aziz holds the oak until noon" });
  await oak.getByRole("button", { name: "Send" }).click();
  await page.getByRole("button", { name: "Clear all" }).click();
  // Sought within the dialog, because the button that opened it has the same name.
  await page.getByRole("alertdialog").getByRole("button", { name: "Clear all" }).click();
  // The service got the clearing first and the decision after it, and the reply still goes out.
  await expect(oak).toContainText("Reply sent");
  expect(service.controls.mails(cast.samir.email)).toHaveLength(1);
});
