/*
 * Tests what surrounds the screens: the sidebar at several widths, the settings and other layers
 * over a screen, browser history, the change between one's own space and a circle, and the page's
 * language. The tests act as a user would and then compare address, focus and what is in sight,
 * since a layer should leave these as they were. Where timing or a lost membership matters, the
 * service is told so through `service.controls`, and its record of requests shows which space was
 * asked for.
 */
import { expect, type Page } from "@playwright/test";
import { accountMenu, button, enterAsMaya, expectInOrder, test } from "./journey";

const sidebar = (page: Page) => page.locator("[data-slot=sidebar]");
const link = (page: Page, name: string) => page.getByRole("link", { name, exact: true });
/**
 * The entries that change the space are radio items and the others plain ones, so a name is looked
 * for in both roles.
 */
const menuItem = (page: Page, name: string) =>
  page.getByRole("menuitem", { name }).or(page.getByRole("menuitemradio", { name }));

test.beforeEach(({ page, service }) => enterAsMaya(page, service));

test("the sidebar makes room for the screen, and keeps the user's choice", async ({ page }) => {
  await page.goto("/mail");
  await expect(button(page, "Collapse sidebar")).toBeVisible();
  await expectInOrder(page);
  // The first stop of the keyboard leads past the sidebar to the main region, and must not leave a
  // trace in the address.
  await page.keyboard.press("Tab");
  await page.keyboard.press("Enter");
  await expect(page.getByRole("main")).toBeFocused();
  await expect(page).toHaveURL("/mail");
  await button(page, "Collapse sidebar").click();
  await page.reload();
  await expect(sidebar(page)).toHaveAttribute("data-mode", "rail");
  await expectInOrder(page);

  // At this width the expanded sidebar comes as a dialog over the screen, so Escape closes it and
  // the focus returns to its button.
  await page.setViewportSize({ width: 900, height: 700 });
  await button(page, "Expand sidebar").click();
  await expect(page.getByRole("dialog", { name: "Sidebar" })).toBeVisible();
  await page.keyboard.press("Escape");
  await expect(button(page, "Expand sidebar")).toBeFocused();

  await page.setViewportSize({ width: 390, height: 700 });
  await button(page, "Open sidebar").click();
  await page.keyboard.press("Escape");
  await expect(button(page, "Open sidebar")).toBeFocused();
  await button(page, "Open sidebar").click();
  await link(page, "Calendar").click();
  await expect(page.getByRole("heading", { name: "Calendar" })).toBeVisible();
  await expect(sidebar(page)).toHaveAttribute("data-mode", "hidden");
  await expectInOrder(page);
});

test("many chats leave the navigation in sight, and a low window the current screen", async ({
  page,
  service,
}) => {
  const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
  for (let chat = 0; chat < 40; chat++) {
    // A new key for each request; with a shared one the service could take the forty for repeats
    // of a single chat.
    const withKey = { ...headers, "Idempotency-Key": crypto.randomUUID() };
    expect((await page.request.post("/v1/conversations", { headers: withKey, data: {} })).ok()).toBe(true);
  }
  await page.setViewportSize({ width: 1280, height: 720 });
  await page.goto("/integrations");
  const oldest = link(page, "Lisbon in November");
  // Scrolls down to the oldest chat. The link to the feed must stay wholly in view, so the chats
  // have to scroll apart from the navigation.
  await oldest.scrollIntoViewIfNeeded();
  await expect(oldest).toBeInViewport();
  await expect(link(page, "Feed")).toBeInViewport({ ratio: 1 });

  // Too low for the whole navigation: now the link of the current screen has to be in view, with
  // the sidebar wide and as a rail.
  await page.setViewportSize({ width: 1280, height: 420 });
  const current = link(page, "Sources");
  await expect(current).toBeInViewport({ ratio: 1 });
  await button(page, "Collapse sidebar").click();
  await expect(current).toBeInViewport({ ratio: 1 });
});

test("the settings lie over any screen, by its address", async ({ page }) => {
  await page.goto("/memory?q=oak");
  await accountMenu(page, "Maya").click();
  await menuItem(page, "Open settings").click();
  const settings = page.getByRole("dialog", { name: "Settings" });
  await button(page, "Security").click();
  await expect(page).toHaveURL("/memory?q=oak&settings=security");
  await expectInOrder(page);
  await page.reload();
  await expect(settings.getByRole("heading", { name: "Security" })).toBeVisible();
  await page.keyboard.press("Escape");
  await expect(settings).toHaveCount(0);
  await expect(page).toHaveURL("/memory?q=oak");
  // Closing by Escape added an entry to the history, so the first Back shows the settings again.
  // The second closes them, which also means that going to “Security” added none: otherwise they
  // would still be open in another section.
  await page.goBack();
  await expect(settings).toBeVisible();
  await page.goBack();
  await expect(settings).toHaveCount(0);
  await accountMenu(page, "Maya").click();
  await menuItem(page, "Open settings").click();
  await expect(settings).toBeVisible();
  await page.keyboard.press("Escape");
  await expect(accountMenu(page, "Maya")).toBeFocused();

  await page.goto("/settings/security");
  await expect(page).toHaveURL("/chat?settings=security");
});

test("Back closes what is open over a screen before it leaves the screen", async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await page.goto("/feed");
  await button(page, "Open sidebar").click();
  await link(page, "Calendar").click();
  const editor = page.getByRole("dialog", { name: "New event" });
  await button(page, "New event").click();
  await expect(editor).toBeVisible();
  // Back takes away the form alone. The calendar stays, although it too was reached by a link.
  await page.goBack();
  await expect(editor).toHaveCount(0);

  await button(page, "Open sidebar").click();
  await accountMenu(page, "Maya").click();
  await menuItem(page, "Open settings").click();
  const zones = page.getByRole("dialog", { name: "Time zone" });
  await page.getByRole("combobox", { name: "Time zone" }).click();
  // Two layers are open, the list of zones over the settings. The first Back closes the list and
  // leaves the settings in the address, the second closes them.
  await page.goBack();
  await expect(zones).toHaveCount(0);
  await expect(page).toHaveURL("/calendar?settings=general");
  await page.goBack();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await expect(page).toHaveURL("/calendar");

  await button(page, "Open sidebar").click();
  await accountMenu(page, "Maya").click();
  // The menu lies in the sidebar, which is a dialog at this width. Three steps back close the
  // menu, then the sidebar, and then leave for the feed.
  await page.goBack();
  await expect(page.getByRole("menu")).toHaveCount(0);
  await expect(page.getByRole("dialog", { name: "Sidebar" })).toBeVisible();
  await page.goBack();
  await expect(button(page, "Open sidebar")).toBeFocused();
  await expect(page).toHaveURL("/calendar");
  await page.goBack();
  await expect(page).toHaveURL("/feed");
  // The closed layers must leave nothing behind in the history: one step forward is the calendar
  // again.
  await page.goForward();
  await expect(page).toHaveURL("/calendar");
});

test("a circle is entered and left by one choice, and a membership that ends leads home", async ({
  page,
  service,
}) => {
  await page.goto("/storage");
  await accountMenu(page, "Maya").click();
  await menuItem(page, "Omar Farouk's circle").click();
  await expect(page.getByText("In Omar Farouk's circle · Custom")).toBeVisible();
  // The storage isn't offered in this circle, so the choice leads to the feed instead of staying
  // on the screen.
  await expect(page.getByRole("heading", { name: "Feed" })).toBeVisible();
  await expect(link(page, "Storage")).toHaveCount(0);
  await expectInOrder(page);
  const { search, searchParams } = new URL(page.url());
  const streams = () => service.controls.requests().filter(({ path }) => path === "/v1/events");
  // One stream of events for the own space, then one for the circle, in that order. A third entry
  // would mean that a stream was opened twice.
  await expect.poll(() => streams().map(({ circle }) => circle)).toEqual([null, searchParams.get("circle")]);
  // The same holds for an address that is typed in: it is led to the feed, with the circle kept.
  await page.goto(`/storage${search}`);
  await expect(page).toHaveURL(`/feed${search}`);

  await link(page, "Back to my ORVIK").click();
  await expect(link(page, "Storage")).toBeVisible();
  await expect(page).toHaveURL("/chat");

  await page.goto(`/mail${search}`);
  await expect(page.getByText("In Omar Farouk's circle · Custom")).toBeVisible();
  service.controls.pauseMemberships(service.samplePerson.email);
  // Stands for a return to the tab, after which the page has to notice that the membership is
  // over.
  await page.evaluate(() => dispatchEvent(new Event("visibilitychange")));
  await expect(page.getByText("Your access to Omar Farouk's ORVIK has ended")).toBeVisible();
  await expect(page).toHaveURL("/chat");
});

test("nothing of a space stays on screen on the way to another, nor comes from one that was left at once", async ({
  page,
  service,
}) => {
  const ownChat = link(page, "Lisbon in November");
  await page.goto("/mail");
  await expect(ownChat).toBeVisible();
  for (const path of ["/v1/me", "/v1/circles", "/v1/conversations"]) {
    // Holds back the first two answers on each path by a second, so that there is a time between
    // the spaces to look at.
    service.controls.fail({ path, times: 2, how: { kind: "delay", ms: 1000 } });
  }
  await accountMenu(page, "Maya").click();
  await menuItem(page, "Omar Farouk's circle").click();
  await expect(page.getByText("Loading screen")).toBeVisible();
  // Reads the count once. `toHaveCount` would try again until the chat is gone, and so pass even
  // if it had stayed for a while.
  expect(await ownChat.count()).toBe(0);

  // Goes back while the answers are still held, so what was meant for the circle must not reach
  // the screen.
  await page.goBack();
  await expect(ownChat).toBeVisible();
  await expect(page).toHaveURL("/mail");
  expect(service.controls.requests().filter(({ circle }) => circle !== null)).toEqual([]);
});

test("the page speaks the profile's language, and gives a profile without one its own", async ({
  page,
  service,
}) => {
  const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
  await page.request.patch("/v1/me", { headers, data: { language: "ru" } });
  await page.goto("/mail");
  await expect(page.getByRole("heading", { name: "Почта" })).toBeVisible();

  // The zone the profile holds, and what the page must save. With UTC it adds the browser's zone
  // to the language; Europe/Lisbon counts as chosen and is left alone.
  const zones = [
    ["UTC", { language: "ru", timezone: "Asia/Dubai" }],
    ["Europe/Lisbon", { language: "ru" }],
  ] as const;
  for (const [timezone, change] of zones) {
    // In the second round this is added to the first handler. Playwright asks the newest first,
    // and as that one fulfils the request, the earlier zone no longer matters.
    await page.route("**/v1/auth/web/refresh", async (route) => {
      const response = await route.fetch();
      const { account, ...session } = await response.json();
      await route.fulfill({
        response,
        json: { ...session, account: { ...account, language: null, timezone } },
      });
    });
    const isSaved = page.waitForRequest((request) => request.method() === "PATCH");
    await page.reload();
    // Compared as a whole, so a time zone sent along with the language in the second round would
    // fail.
    expect((await isSaved).postDataJSON()).toEqual(change);
  }
});

test("another screen begins at its top, and the one that was left is found as it was", async ({ page }) => {
  // So low a window makes sure that the feed has something to scroll.
  await page.setViewportSize({ width: 1280, height: 260 });
  await page.goto("/feed?done=true");
  const screen = page.locator("[data-slot=content-shell]");
  const place = () => screen.evaluate(({ scrollTop }) => scrollTop);
  const task = screen.getByRole("link", { name: "Brief me for today" });
  await screen.hover();
  await page.mouse.wheel(0, 600);
  // Hovering scrolls the link into view where needed. The position is read after that, since the
  // click would otherwise move the screen once more and `left` would be out of date.
  await task.hover();
  const left = await place();
  expect(left).toBeGreaterThan(0);
  await task.click();
  await expect(button(page, "Back to feed")).toBeVisible();
  expect(await place()).toBe(0);
  await page.goBack();
  // Asked repeatedly, because the old position can be reached again only when the feed's content
  // is back.
  await expect.poll(place).toBe(left);
});
