/*
 * Leads a new user through the first connections, the tour and the first scan, in the browser and
 * against a test service. The helpers prepare the account by requests and move through the dialogs
 * by keyboard, and the tests then follow the steps by their headings, focus and address. The steps
 * take their state from the address, so some tests enter midway through `onboard` and
 * `onboardSources`. Failures, delays and the passing of time come from `service.controls`, which
 * has to be set before the page makes the request concerned.
 */
import { expect, type Locator, type Page } from "@playwright/test";
import { servicePages } from "~/service/core/protocol";
import { button, enterAsMaya, enterAsNewcomer, expectInOrder, heading, test } from "./journey";
import { latestMail, newcomer, type TestService } from "./service";

const step = (page: Page, name: string) => page.getByRole("dialog").getByRole("heading", { name });
const tour = (page: Page) => page.getByRole("dialog", { name: "Getting to know ORVIK" });

/** Somebody who has just confirmed their address. Nothing is connected, and nobody has shown them around. */
async function enterConfirmed(page: Page, service: TestService) {
  // The token goes with the requests made here directly, apart from what the page itself sends.
  const headers = { Authorization: `Bearer ${await enterAsNewcomer(page, service)}` };
  const { code } = latestMail(service, newcomer.email);
  const confirmed = await page.request.post("/v1/auth/email/verify", { headers, data: { code } });
  expect(confirmed.ok()).toBe(true);
  return headers;
}

/**
 * Gives the account a name as well, by request, so that a test can begin after the question for
 * the name.
 */
async function signUp(page: Page, service: TestService) {
  const headers = await enterConfirmed(page, service);
  await page.request.patch("/v1/me", { headers, data: { display_name: "Nour" } });
}

/** Goes there by keyboard. */
async function tabTo(wanted: Locator) {
  await expect(wanted).toBeVisible();
  // Looks before it presses, so a control that already has the focus costs no Tab. After twenty
  // stops the loop gives up, and the assertion below fails with the name of what was not reached.
  for (let at = 0; at < 20; at++) {
    if (await wanted.evaluate((one) => one === document.activeElement)) return;
    await wanted.page().keyboard.press("Tab");
  }
  await expect(wanted).toBeFocused();
}

async function press(wanted: Locator) {
  await tabTo(wanted);
  await wanted.page().keyboard.press("Enter");
}

test("from the last step of signing up to three connected accounts, by keyboard alone", async ({
  page,
  context,
  service,
}) => {
  const headers = await enterConfirmed(page, service);
  await page.goto("/chat");
  await page.getByLabel("Name").fill("Nour");
  await page.keyboard.press("Enter");
  await press(button(page, "Let's go"));

  await expect(step(page, "What do you use?")).toBeVisible();
  await expectInOrder(page);
  // Space takes these three out of the choice. Six accounts start ticked: three remain for
  // “Connect 3” here, and the test below, which unticks two, finds “Connect 4”.
  for (const name of [/^Outlook/, /^Notion/, /^GitHub/]) {
    await tabTo(page.getByRole("checkbox", { name }));
    await page.keyboard.press("Space");
  }
  await press(button(page, "Connect 3"));

  await expect(step(page, "Google")).toBeFocused();
  // The wait begins before the press, since a window that opens at once would otherwise be missed.
  const opened = context.waitForEvent("page");
  await press(button(page, "Continue with Google"));
  await button(await opened, "Allow").click();

  await expect(step(page, "WhatsApp")).toBeFocused();
  await expect(page.getByRole("img", { name: "QR code for connecting WhatsApp" })).toBeVisible();
  // A second page in the same context plays the phone that scans the code, while the first stays
  // on its step.
  const phone = await context.newPage();
  await phone.goto(servicePages.providers);
  await button(phone, "Scan the code").click();

  await tabTo(page.getByLabel("Phone number"));
  await expectInOrder(page);
  await page.keyboard.type("500000101");
  // A slip that must not lose the number.
  await page.keyboard.press("Escape");
  await page.keyboard.press("Enter");
  await expect(page.getByLabel("Code from Telegram")).toBeFocused();
  await phone.goto(servicePages.providers);
  // The code field kept the focus in the first page, so the keys go there although the other page
  // was the last to load.
  await page.keyboard.type((await phone.locator("code").first().textContent()) ?? "");
  await press(button(page, "Connect"));

  await expect(page).toHaveURL("/chat");
  const answer = await page.request.get("/v1/connections", { headers });
  const { items }: { items: { provider: string; connected: boolean }[] } = await answer.json();
  // The list is compared with its order, which is the service's own: Google was connected first
  // here and Telegram last, yet they come the other way round.
  const connected = items.filter((one) => one.connected).map(({ provider }) => provider);
  expect(connected).toEqual(["telegram", "whatsapp", "google"]);
});

test("nobody gets stuck in the first connections, whatever fails and wherever they reload", async ({
  page,
  context,
  service,
}) => {
  await signUp(page, service);
  const { controls } = service;
  await page.goto("/chat?onboard=sources");
  await page.getByRole("checkbox", { name: /^GitHub/ }).uncheck();
  await page.getByRole("checkbox", { name: /^Notion/ }).uncheck();
  await button(page, "Connect 4").click();
  await expect(step(page, "Google")).toBeVisible();

  // Back to the question, and on again.
  await page.goBack();
  await expect(step(page, "What do you use?")).toBeVisible();
  // The choice has to survive the way back; a question that began afresh would offer “Connect 6”.
  await expect(button(page, "Connect 4")).toBeVisible();
  await page.goForward();
  await button(page, "Skip").click();
  await expect(step(page, "Outlook")).toBeVisible();
  // The step is found again after a reload, and so is the fact that Google was skipped.
  await page.reload();
  await expect(step(page, "Outlook")).toBeVisible();

  const opened = context.waitForEvent("page");
  await button(page, "Connect").click();
  const consent = await opened;
  // A refusal in the other window must leave the step usable, so that it can still be skipped.
  await button(consent, "Refuse").click();
  await consent.getByRole("heading", { name: "ORVIK gets no access" }).waitFor();
  await consent.close();
  await button(page, "Skip").click();
  await expect(step(page, "WhatsApp")).toBeVisible();

  // From here the service can't say what is connected. The remaining steps must come up and be
  // skipped all the same, even after a reload.
  controls.fail({ path: "/v1/connections", times: 100, how: { kind: "refuse", status: 503 } });
  await page.reload();
  await expect(step(page, "WhatsApp")).toBeVisible();
  await button(page, "Skip").click();
  await expect(step(page, "Telegram")).toBeVisible();
  await button(page, "Skip").click();
  await expect(page).toHaveURL("/chat");
  // Once the steps are done, Back must not open one of them again.
  await page.goBack();
  await expect(page).toHaveURL("/chat");
  await expect(page.getByRole("dialog")).toHaveCount(0);
});

test("the list of accounts that doesn't come keeps nobody waiting", async ({ page, service }) => {
  await signUp(page, service);
  // The answer is held for a minute, not refused, so the page gets neither a list nor an error to
  // go by.
  service.controls.fail({ path: "/v1/connections", times: 100, how: { kind: "delay", ms: 60_000 } });
  await page.goto(`/chat?onboard=walk&onboardSources=${encodeURIComponent('["telegram","google"]')}`);
  await button(page, "Skip").click();
  // Both steps have a button called “Skip”. Waiting for the address to note the first one keeps
  // the second click from landing on the step that is just being left.
  await expect(page).toHaveURL(/onboardSkipped/);
  await button(page, "Skip").click();
  await expect(page).toHaveURL("/chat");
});

test("the tour waits until nobody writes, makes room for dialogs and begins only once", async ({
  page,
  service,
}) => {
  await signUp(page, service);
  await page.goto("/chat");
  await page.getByRole("textbox", { name: "Ask ORVIK anything…" }).fill("Half a sentence");
  // That something stays away can't be awaited: the count below is 0 at first in any case, so the
  // tour is given time to appear wrongly.
  await page.waitForTimeout(1500);
  await expect(tour(page)).toHaveCount(0);
  await page.getByRole("textbox", { name: "Ask ORVIK anything…" }).fill("");

  await expect(tour(page)).toContainText("Ask ORVIK anything");
  await expectInOrder(page);
  await expect(button(page, "Next")).toBeFocused();
  // Two presses lead past “Files and attachments”, the second card, to “Task feed”, which lies on
  // another screen.
  await page.keyboard.press("Enter");
  await page.keyboard.press("Enter");
  await expect(page).toHaveURL("/feed");
  await expect(tour(page)).toContainText("Task feed");
  await expect(button(page, "Next")).toBeFocused();

  // Search is a layer of its own, which Escape closes first.
  await page.keyboard.press("Control+K");
  await expect(page.getByPlaceholder("What are you looking for?")).toBeFocused();
  await page.keyboard.press("Escape");
  await expect(tour(page)).toContainText("Task feed");

  // What the card tells of can be pressed. The digest then goes first, and the tour comes back after it.
  await button(page, "Next").click();
  await page.getByRole("link", { name: "Proactivity" }).click();
  await expect(page).toHaveURL("/feed?proactivity=true");
  await expect(page.getByRole("dialog").getByRole("heading").first()).toBeVisible();
  await expect(tour(page)).toHaveCount(0);
  await page.keyboard.press("Escape");
  await expect(tour(page).getByRole("heading")).toHaveText("Proactivity");

  // Listens before Escape, because the tour is saved as done when it is closed, and the answer
  // could arrive before a later listener.
  const saved = page.waitForResponse((answer) => answer.request().method() === "PATCH");
  await page.keyboard.press("Escape");
  await expect(tour(page)).toHaveCount(0);
  expect(await (await saved).json()).toMatchObject({ onboarding_completed: true });
  await page.reload();
  await page.getByRole("heading", { name: "Feed" }).waitFor();
  // The same pause as above: without it the test would pass before a repeated tour had time to
  // open.
  await page.waitForTimeout(1500);
  await expect(tour(page)).toHaveCount(0);
});

test("on a phone the tour is replayed to its end, though the navigation is hidden", async ({
  page,
  service,
}) => {
  await page.setViewportSize({ width: 390, height: 760 });
  await enterAsMaya(page, service);
  await page.goto("/feed?settings=general");
  await button(page, "Replay tutorial").click();
  for (const title of [
    "Ask ORVIK anything",
    "Files and attachments",
    "Task feed",
    "Proactivity",
    "Memory",
    "Sources",
  ]) {
    await expect(tour(page).getByRole("heading")).toHaveText(title);
    // The whole card must be in the window, also where the navigation it tells of is hidden at
    // this width.
    await expect(tour(page)).toBeInViewport({ ratio: 1 });
    await button(page, "Next").click();
  }
  // Looks among hidden elements too, since what lies behind an open dialog may be kept from the
  // accessibility tree.
  await page.getByRole("textbox", { includeHidden: true }).first().waitFor();
  await expect(button(page, "Done")).toBeFocused();
  await page.keyboard.press("Enter");
  await expect(page).toHaveURL(/^[^?]+\/chat\?draft=\d+$/);
  await expect(tour(page)).toHaveCount(0);
});

test("the first scan leads from its progress to the feed", async ({ page, service }) => {
  const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
  await page.request.post("/v1/first-scan", { headers });
  const sources = encodeURIComponent('["google","telegram","notion"]');
  await page.goto(`/chat?onboard=scan&onboardSources=${sources}`);
  await expect(step(page, "Looking through 90 days")).toBeVisible();
  await expect(page.getByRole("progressbar")).toHaveCount(2);
  await expectInOrder(page);
  // Moves the service's clock on by hand, so that the scan gets to its end without the test
  // waiting for it.
  service.controls.advanceClock(60);
  // The name matches any heading that contains “found”; the number is then checked by the full
  // text.
  await expect(step(page, "found")).toHaveText("12 found");
  await expect(button(page, "Show them")).toBeFocused();
  await expectInOrder(page);
  await button(page, "Show all 12").click();
  await expect(page).toHaveURL("/feed?view=list");
  await expect(heading(page, "Feed")).toBeVisible();
});
