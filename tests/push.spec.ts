/*
 * Follows browser notifications from the offer or the switch to their arrival and their end.
 * `playPushBrowser` has to come before the first page is opened, as it replaces the browser's push
 * functions while a page loads and keeps permission and subscription in local storage. `inBrowser`
 * reads that side and `knownBrowsers` asks the service for its own, so the tests can tell whether
 * both agree. Where time limits or delays matter, the test's clock is moved by hand.
 */
import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { accountMenu, button, enterAs, enterAsMaya, expectInOrder, signOut, test } from "./journey";
import { playPushBrowser } from "./push-browser";
import type { TestService } from "./service";

/**
 * Gives null for what was never written or has been removed. A subscription is held as its
 * endpoint and key with a space between them.
 */
const inBrowser = (page: Page, name: "asked" | "subscription") =>
  page.evaluate((key) => localStorage.getItem(key), `browser.${name}`);

const pushSwitch = (page: Page) => page.getByRole("switch", { name: "Browser notifications" });

/**
 * Signs in on every call, so calling it again after a session has ended starts a new one for the
 * same user.
 */
async function openSettings(page: Page, service: TestService) {
  await enterAsMaya(page, service);
  await page.goto("/chat?settings=notifications");
}

/** The endpoints that the service knows of the sample person. */
async function knownBrowsers({
  url,
  samplePerson,
}: Pick<TestService, "url" | "samplePerson">): Promise<string[]> {
  // Logs in by itself and doesn't borrow the page's token, so it can still ask after the page has
  // signed out.
  const post = { method: "POST", headers: { "Content-Type": "application/json" } };
  const session = await fetch(`${url}/v1/auth/login`, { ...post, body: JSON.stringify(samplePerson) });
  const headers = { Authorization: `Bearer ${(await session.json()).access_token}` };
  const answer = await fetch(`${url}/v1/push/subscriptions`, { headers });
  // A sign-out that arrives only now has ended this session, too.
  if (answer.status === 401) return knownBrowsers({ url, samplePerson });
  return (await answer.json()).map(({ endpoint }: { endpoint: string }) => endpoint);
}

/** Hands the newest notification to the page's worker, as a push service does, and expects it to be shown. */
async function expectShown(page: Page, { url, controls }: TestService, text: string) {
  const [worker] = page.context().serviceWorkers();
  if (!worker) throw new Error("The page has no worker.");
  // A browser without windows shows no notifications.
  await worker.evaluate(() => {
    // This runs inside the worker. The replacement keeps the notification's text in a global, from
    // where it is read back below, and must be in place before the message is delivered.
    const registration: ServiceWorkerRegistration = Reflect.get(globalThis, "registration");
    registration.showNotification = async (_, options) =>
      void Reflect.set(globalThis, "shown", options?.body);
  });
  // Delivering a push message needs the browser's own protocol, which Playwright opens for
  // Chromium only.
  const protocol = await page.context().newCDPSession(page);
  const registration = new Promise<string>((resolve) =>
    protocol.on("ServiceWorker.workerRegistrationUpdated", ({ registrations: [one] }) => {
      // An update may come with an empty list, which is passed over. The listener is attached
      // before the domain is enabled, because enabling it is what makes the browser report its
      // registrations.
      if (one) resolve(one.registrationId);
    }),
  );
  await protocol.send("ServiceWorker.enable");
  await protocol.send("ServiceWorker.deliverPushMessage", {
    origin: url,
    registrationId: await registration,
    data: JSON.stringify(controls.notifications().at(-1)?.notification),
  });
  // The worker handles the message in its own time, so the text is awaited by polling.
  await expect.poll(() => worker.evaluate(() => Reflect.get(globalThis, "shown"))).toBe(text);
}

test("notifications are turned on by a press, arrive, and end when they are turned off or their user leaves", async ({
  page,
  context,
  service,
}) => {
  await playPushBrowser(context);
  await openSettings(page, service);
  const kind = page.getByRole("switch", { name: "Watches" });
  // The kinds can't be chosen until notifications are on.
  await expect(kind).toBeDisabled();
  await pushSwitch(page).press("Space");
  await expect(page.getByText("Notifications are on")).toBeVisible();
  await expect(pushSwitch(page)).toBeFocused();
  await expect(kind).toBeEnabled();
  // Tells that the browser was asked while the press still counted as a user's action. Browsers
  // may turn down a question that comes without one.
  expect(await inBrowser(page, "asked")).toBe("true");

  await button(page, "Send a test").click();
  await expect(page.getByText("Test notification sent")).toBeVisible();
  await expectShown(page, service, "Notifications arrive in this browser.");
  await expectInOrder(page);

  // With this refusal, turning off fails at the service but not in the browser: the failure is
  // shown, yet the switch goes off and the subscription is gone.
  service.controls.fail({
    path: "/v1/push/subscriptions",
    method: "DELETE",
    how: { kind: "refuse", status: 500 },
  });
  await pushSwitch(page).click();
  await expect(page.getByText("Could not change the notification setting")).toBeVisible();
  await expect(pushSwitch(page)).not.toBeChecked();
  expect(await inBrowser(page, "subscription")).toBeNull();

  await pushSwitch(page).click();
  await expect(button(page, "Send a test")).toBeEnabled();
  // Each subscribing makes a new random endpoint, so this one differs from the one whose removal
  // was refused. That is why the service's list is searched for it and not compared as a whole.
  const [endpoint = ""] = (await inBrowser(page, "subscription"))?.split(" ") ?? [];
  expect(await knownBrowsers(service)).toContain(endpoint);
  await button(page, "Back to chat").click();
  await signOut(page);
  await expect(page).toHaveURL("/auth/login");
  // The page may reach the login address before both removals are through, so each is polled.
  await expect.poll(() => inBrowser(page, "subscription")).toBeNull();
  await expect.poll(() => knownBrowsers(service)).not.toContain(endpoint);
});

test("a push service that never answers counts as a failure, unless the user thinks better of it first", async ({
  page,
  context,
  service,
  clock,
}) => {
  await playPushBrowser(context, { isSilent: true });
  await openSettings(page, service);
  // Lets the waiting `subscribe` go on, which then writes a subscription nobody wants any more.
  // The page has to notice this and drop it again.
  const answerLate = async () => {
    await page.evaluate(() => dispatchEvent(new Event("push-service-back")));
    await expect.poll(() => inBrowser(page, "subscription")).toBeNull();
  };
  await pushSwitch(page).click();
  // The switch shows the wish at once, before the push service has answered.
  await expect(pushSwitch(page)).toBeChecked();
  await clock.runFor(10_000);
  await pushSwitch(page).click();
  await expect(pushSwitch(page)).not.toBeChecked();
  // Together with the 10 seconds before, 30 have passed since the first press. That is beyond the
  // 20 after which the second attempt below fails, so a timer left running would have shown its
  // message by now.
  await clock.runFor(20_000);
  await answerLate();
  await expect(page.getByText("Could not change the notification setting")).toHaveCount(0);

  await pushSwitch(page).click();
  await clock.runFor(20_000);
  await expect(page.getByText("Could not change the notification setting")).toBeVisible();
  await expect(pushSwitch(page)).not.toBeChecked();
  await answerLate();
  // Neither attempt may have reached the service, although both subscriptions came into being
  // late.
  expect(await knownBrowsers(service)).toEqual([]);
});

test("what keeps notifications off is said in their place, and a state that can't be read is read again", async ({
  page,
  context,
  service,
}) => {
  await playPushBrowser(context);
  await openSettings(page, service);
  // Reloads first, because the page is to find the obstacle while it starts. Whatever causes it
  // must therefore be set up before the call.
  const expectBlocked = async (reason: string) => {
    await page.reload();
    await expect(page.getByText(reason)).toBeVisible();
    await expect(pushSwitch(page)).toBeDisabled();
  };
  await page.route("**/v1/push/config", (route) => route.fulfill({ json: { enabled: false } }));
  await expectBlocked("Notifications are not set up on this server yet.");
  await page.unroute("**/v1/push/config");

  // A permission in storage takes precedence over the one given to `playPushBrowser`. Removing it
  // brings back "default", so that the next case isn't blocked for this reason.
  await page.evaluate(() => localStorage.setItem("browser.permission", "denied"));
  await expectBlocked("You blocked notifications for this site.");
  await page.evaluate(() => localStorage.removeItem("browser.permission"));

  await page.route("**/v1/push/config", (route) => route.fulfill({ status: 500, json: {} }));
  await page.reload();
  await expect(page.getByText("Couldn't check the notification setting.")).toBeVisible();
  // Lifted before Retry is pressed, so that the second reading succeeds.
  await page.unroute("**/v1/push/config");
  await button(page, "Retry").press("Enter");
  await expect(pushSwitch(page)).toBeEnabled();

  // Takes effect at the next load and at every one after it. It can't be taken back on this page,
  // so this case comes last.
  await page.addInitScript(() => Reflect.deleteProperty(globalThis, "PushManager"));
  await expectBlocked("This browser does not support push notifications");
});

const prompt = (page: Page) => page.getByRole("dialog", { name: "Turn on notifications?" });

test("notifications are offered once in a session, and to nobody who has refused them for good", async ({
  page,
  context,
  service,
}) => {
  await playPushBrowser(context);
  await enterAsMaya(page, service);
  await page.goto("/chat");
  await expect(prompt(page)).toBeVisible();
  await expectInOrder(page);
  await button(page, "Ask me later").click();
  await expect(page.getByText("You can turn notifications on and choose")).toBeVisible();
  await page.keyboard.press("Escape");
  /** Whoever is to be asked needs the service's key. */
  const isOfferedIn = async (tab: Page) => {
    const asked: string[] = [];
    // Listens from before the navigation, so requests made early in the load are noticed as well.
    tab.on("request", (request) => asked.push(new URL(request.url()).pathname));
    await tab.goto("/feed");
    // That no request was made means something only once the page knows its user, so the account
    // menu is awaited first.
    await expect(accountMenu(tab, "Maya Haddad")).toBeVisible();
    return asked.includes("/v1/push/config");
  };
  expect(await isOfferedIn(page)).toBe(false);

  // A new tab has its own session storage but shares local storage with the others. "Ask me later"
  // doesn't hold here, whereas the refusal made in this tab also holds in the third one.
  const nextSession = await context.newPage();
  expect(await isOfferedIn(nextSession)).toBe(true);
  await expect(prompt(nextSession)).toBeVisible();
  await button(nextSession, "Don't receive").click();
  await button(nextSession, "Got it").click();
  expect(await isOfferedIn(await context.newPage())).toBe(false);
});

test("two offers that are due at once come one after the other", async ({
  page,
  context,
  service,
  clock,
}) => {
  await playPushBrowser(context);
  // Gives the calendar a reason for an offer of its own, so that both dialogs are due on the same
  // page.
  const event = { id: "tiling", provider: "orvik", attendees: ["Lina Saab"], invites: { offer: "connect" } };
  const pending = { event_id: event.id };
  await page.route("**/v1/calendar/connect-prompt", (route) => route.fulfill({ json: { pending } }));
  await page.route("**/v1/calendar/orvik-events/tiling", (route) => route.fulfill({ json: event }));
  await enterAsMaya(page, service);
  // The waiting starts before the page is opened, or a quick answer could be missed. Both answers
  // are needed before the clock is moved, as the offer depends on them.
  const known = ["config", "subscriptions"].map((part) => page.waitForResponse(`**/v1/push/${part}`));
  await page.goto("/chat");
  await Promise.all(known);
  await clock.runFor(10_000);
  const invites = page.getByRole("dialog", { name: "Connect a calendar to send invites" });
  await expect(prompt(page)).toBeVisible();
  // Time alone must not bring up the second offer while the first is open. It comes only after
  // Escape and another wait.
  await clock.runFor(10_000);
  await expect(invites).toBeHidden();
  await page.keyboard.press("Escape");
  await expect(prompt(page)).toBeHidden();
  await clock.runFor(10_000);
  await expect(invites).toBeVisible();
});

// With Watches unticked, 7 kinds are left to be stored. After a denial none are stored, and the
// optional chaining below turns that into undefined.
for (const { answer, result, kinds } of [
  { answer: "granted", result: "Notifications are on.", kinds: 7 },
  { answer: "denied", result: "The browser did not grant permission.", kinds: undefined },
] as const) {
  test(`whoever is offered notifications picks their kinds, and the browser's question is ${answer}`, async ({
    page,
    context,
    service,
  }) => {
    await playPushBrowser(context, { answer });
    const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
    await page.goto("/chat");
    await button(page, "Allow").press("Enter");
    await page.getByRole("checkbox", { name: "Watches" }).uncheck();
    await button(page, "Turn on").click();
    await expect(page.getByText(result)).toBeVisible();
    // The dialog has two steps, and the question must still come within a press, here that of
    // "Turn on".
    expect(await inBrowser(page, "asked")).toBe("true");
    const preferences = await (await page.request.get("/v1/me/preferences", { headers })).json();
    expect(preferences.push_kinds?.length).toBe(kinds);
    await button(page, "Got it").click();
    await expect(page.getByRole("dialog")).toHaveCount(0);
  });
}

test("notifications outlive a session that ran out, until somebody else signs in", async ({
  page,
  context,
  service,
}) => {
  await playPushBrowser(context, { permission: "granted" });
  await openSettings(page, service);
  await pushSwitch(page).click();
  await expect(button(page, "Send a test")).toBeEnabled();
  // The session ends at the service without a sign-out in the page, so the subscription stays. The
  // same user finds it at work after signing in again, without touching the switch.
  service.controls.endSessions(service.samplePerson.email);
  await openSettings(page, service);
  await expect(button(page, "Send a test")).toBeEnabled();

  service.controls.endSessions(service.samplePerson.email);
  // A different user signs in, and the subscription left in this browser must go, or one person's
  // notifications would reach another.
  await enterAs(page, service, cast.lina);
  await page.goto("/chat");
  await expect.poll(() => inBrowser(page, "subscription")).toBeNull();
});
