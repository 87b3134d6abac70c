/*
 * Checks the feed from its address to its removals, against a test service whose tasks are known
 * by title. The first tests compare the listed cards with the filters in the address and with the
 * place a user left. The middle ones press through a run of cards and cut off requests to see what
 * stays on the page. The last ones read the service's own request log to learn when a removal is
 * really sent, and look at a wrap-up with reduced rights.
 */
import { expect, type Page } from "@playwright/test";
import type { FeedStyle } from "~/client/base/ui-preferences";
import { presetGrants } from "~/service/circles/rights";
import { cast } from "~/service/sample/cast";
import { keepChoices } from "./browser";
import { alert, button, enterAs, enterAsMaya, heading, signOut, test } from "./journey";
import type { TestService } from "./service";

const sand = "Sand for the yard, Thursday";
const crane = "Crane, two hours";
const anchors = "Order 40 anchors for the second stair";
const steel = "Count the steel on site";
const lift = "Tell Khalid Yaqoub about the lift";

const titles = (page: Page) => page.locator("main [data-card] h3");

/** What Omar's feed lists at an address, how many filters it counts, and what else there is to show. */
const styles: Record<
  FeedStyle,
  { offers: string[]; lists: [address: string, filters: string, titles: string[]][] }
> = {
  r2b: {
    offers: ["All", "Waiting on you3", "Promises0", "Done1"],
    lists: [
      ["", "", [sand, crane, anchors, steel]],
      ["?priority=urgent&awaiting=maybe&view=table&firstScan=true", "", [sand, crane, anchors, steel]],
      ["?awaiting=true", "1", [sand, crane, anchors]],
      ["?done=true", "1", [lift]],
      ["?priority=high", "1", [anchors]],
      ["?priority=medium&done=true", "2", [lift]],
      ["?q=%20THE%20s", "1", [anchors, steel]],
      ["?q=the&awaiting=true&view=grid", "2", [sand, anchors]],
    ],
  },
  legacy: {
    offers: ["All", "Waiting on you1", "Promises0"],
    lists: [
      ["", "", [steel, anchors, lift]],
      ["?done=true", "", [steel, anchors, lift]],
      ["?awaiting=true&view=grid", "1", [anchors]],
      ["?priority=medium&q=tell", "2", [lift]],
    ],
  },
};

for (const [style, { offers, lists }] of Object.entries(styles)) {
  test(`the address decides what the feed lists, in the style ${style}`, async ({ page, service }) => {
    await keepChoices(page, { feedStyle: style as FeedStyle });
    await enterAs(page, service, cast.omar);
    for (const [address, filters, listed] of lists) {
      await page.goto(`/feed${address}`);
      // The array fixes number and order of the cards, and the address is passed along so that a
      // failure names the case.
      await expect(titles(page), address).toHaveText(listed);
      // The count follows the label directly: `?priority=medium&done=true` reads "Filter2" in the
      // style r2b, while no counted filter leaves plain "Filter".
      await expect(page.getByRole("button", { name: /^Filter/ }), address).toHaveText(`Filter${filters}`);
    }
    // The last address of the list is still open here. In r2b it narrows the feed to two cards,
    // yet the option must read "Waiting on you3", so the offered counts do not follow the search.
    await page.getByRole("button", { name: /^Filter/ }).click();
    await page.getByRole("combobox", { name: "Show" }).click();
    await expect(page.getByRole("option")).toHaveText(offers);
  });
}

test("the way back from a task leads to its place in a long list, also when it was deleted elsewhere", async ({
  page,
  service,
}) => {
  service.controls.addTasks(service.samplePerson.email, 200);
  const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
  await page.goto("/feed?priority=medium");
  // A filter looks through all pages, each of which may add something further up.
  await expect(button(page, "Waiting on you 71")).toBeVisible();
  const name = "Ask Lina Saab about Warehouse 14, 30 September";
  const task = page.getByRole("link", { name });
  // Only what is near the window is on the page.
  const scrollTowards = (rows: Element[], wanted: string) => {
    // This runs inside the page and sees nothing of the test's scope, so the title comes in as an
    // argument. Until the wanted row exists, the last one present is scrolled to, which brings
    // further rows onto the page for the next poll. With no rows it just returns false.
    const found = rows.find(({ textContent }) => textContent?.includes(wanted));
    (found ?? rows.at(-1))?.scrollIntoView({ block: "center" });
    return found !== undefined;
  };
  await expect.poll(() => titles(page).evaluateAll(scrollTowards, name), { intervals: [50] }).toBe(true);
  // Hovering scrolls the link into view if need be, so the click below does not shift the list
  // after its place was measured.
  await task.hover();
  const place = async () => Math.round((await task.boundingBox())?.y ?? 0);
  const before = await place();
  await task.click();
  await expect(button(page, "Back to feed")).toBeVisible();
  await page.goBack();
  await expect.poll(place).toBe(before);

  await task.click();
  await expect(button(page, "Back to feed")).toBeVisible();
  // The deletion goes straight to the API, behind the back of the open page. The task's id is the
  // last part of the page's path.
  await page.request.delete(`/v1/tasks/${new URL(page.url()).pathname.split("/").at(-1)}`, { headers });
  await expect(page.getByText("Task not found")).toBeVisible();
  await button(page, "Back to feed").last().click();
  // Cards must be there before the next check, since a task also counts as hidden on an empty
  // page.
  await expect(page.getByRole("article").first()).toBeVisible();
  await expect(task).toBeHidden();
});

/** Which buttons of the second card can be pressed at the moment when another one goes. */
const pressableWhenGone = (card: Element | null) =>
  new Promise<(string | null)[]>((resolve) => {
    // The callback runs right after the change to the document, before the browser handles another
    // press. Changes that leave the card in place are passed over, and the observer goes on
    // watching.
    new MutationObserver((_, observer) => {
      if (card?.isConnected) return;
      observer.disconnect();
      const buttons =
        document.querySelectorAll("main [data-card]")[1]?.querySelectorAll("footer button") ?? [];
      // A button counts as pressable if the topmost element at its centre is the button or lies
      // within it. One that is covered, or whose centre is outside the window, does not count.
      const isOnTop = (button: Element) => {
        const { x, y, width, height } = button.getBoundingClientRect();
        return button.contains(document.elementFromPoint(x + width / 2, y + height / 2));
      };
      resolve([...buttons].filter(isOnTop).map(({ textContent }) => textContent));
    }).observe(document, { childList: true, subtree: true });
  });

test("ten cards are decided in one place, and none by a press that was meant for another", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  await page.goto("/feed");
  await expect(page.getByRole("link", { name: "Your month" })).toBeVisible();
  const card = page.locator("main [data-card]").nth(1);
  const place = await card.getByRole("button", { name: "Dismiss" }).boundingBox();
  // One point, 10 pixels inside the first "Dismiss" button, serves all ten rounds. A following
  // card whose button came to rest elsewhere would make the click miss and the menu item never
  // appear.
  const [x, y] = [(place?.x ?? 0) + 10, (place?.y ?? 0) + 10];
  for (let decided = 0; decided < 10; decided++) {
    // The promise is left unawaited so that the observer is set up before the click. The handle
    // pins this very card, whereas the locator would move on to the next one as soon as it is
    // gone.
    const pressable = page.evaluate(pressableWhenGone, await card.elementHandle());
    await page.mouse.click(x, y);
    await page.getByRole("menuitem", { name: "Already handled" }).click();
    expect(await pressable).toEqual([]);
  }
});

test("what can't be read is no empty feed, and what was read stays", async ({ page, context, service }) => {
  await enterAs(page, service, cast.omar);
  // Each of the two requests fails alone once, so that neither failure can hide behind the other's
  // success.
  for (const path of ["tasks", "proposals"]) {
    await page.route(`**/v1/${path}?*`, (route) => route.abort());
    await page.goto("/feed");
    await expect(alert(page, "Could not load tasks")).toBeVisible();
    await page.unrouteAll();
    await button(page, "Retry").click();
    await expect(titles(page)).toHaveCount(4);
    // The button just pressed may vanish with the error. `:focus` matches nothing when the focus
    // falls back to the body, so this asks that it lands on something visible.
    await expect(page.locator(":focus")).toBeVisible();
  }
  await context.setOffline(true);
  await button(page, "Refresh").click();
  await expect(page.getByRole("status").getByText("offline")).toBeVisible();
  await expect(titles(page)).toHaveCount(4);
});

test("a further page that can't be read says so, and is read when one asks again", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  await page.goto("/feed");
  await expect(page.getByText("36 tasks loaded")).toBeVisible();
  // Only addresses with a cursor are cut off, so the failure hits further pages and not the first
  // one.
  await page.route("**/v1/tasks?*cursor*", (route) => route.abort());
  await button(page, "Load more").click();
  await expect(page.getByText("Couldn't load more. Showing 36 tasks")).toBeVisible();
  await expect(titles(page).first()).toBeVisible();
  await page.unrouteAll();
  await button(page, "Load more").click();
  await expect(page.getByRole("button", { name: "Load more" })).toBeHidden();
});

test.describe("what the user removes", () => {
  const removed = "Order the tile samples";

  async function remove(page: Page, service: TestService) {
    await enterAsMaya(page, service);
    await page.goto("/chat?proactivity=true");
    await page.getByRole("button", { name: new RegExp(`^Remove from the feed: ${removed}`) }).click();
    await expect(notice(page)).toBeVisible();
  }
  const notice = (page: Page) => page.getByText("Removed from the feed");
  // Lists status and circle of each DELETE the service received, so `[204, null]` is one
  // successful deletion outside any circle.
  const deletions = ({ controls }: TestService) =>
    controls
      .requests()
      .filter(({ method }) => method === "DELETE")
      .map(({ status, circle }) => [status, circle]);

  test("is gone with its notice, also while the pointer holds that", async ({ clock, page, service }) => {
    await remove(page, service);
    await notice(page).hover();
    // Nothing is sent while the notice stands. The request follows only once the notice has gone,
    // here after six seconds on the test's clock with the pointer still resting on it.
    expect(deletions(service)).toEqual([]);
    await clock.runFor(6000);
    await expect(notice(page)).toBeHidden();
    await expect.poll(() => deletions(service)).toEqual([[204, null]]);
  });

  test("goes where it was, though the user has entered a circle", async ({ page, service }) => {
    await remove(page, service);
    await button(page, "Start the day").click();
    await page.getByRole("button", { name: /^Account menu/ }).click();
    await page.getByRole("menuitemradio", { name: /^Omar Farouk's circle/ }).click();
    await expect(page).toHaveURL(/circle=/);
    // The address names a circle by now, but the deletion must still carry `null`, as it did not
    // belong to one when the user removed the task.
    await expect.poll(() => deletions(service)).toEqual([[204, null]]);
  });

  test("goes before the user signs out", async ({ page, service }) => {
    await remove(page, service);
    await button(page, "Start the day").click();
    await signOut(page);
    await expect(heading(page, "Sign in")).toBeVisible();
    // There is no polling here on purpose: by the time the sign-in page shows, the deletion must
    // already have been answered.
    expect(deletions(service)).toEqual([[204, null]]);
  });
});

test("a member who may only look reads the wrap-up without its buttons", async ({ page, service }) => {
  // The later keys override those of the preset, which leaves its other grants as they are and
  // reduces these two to looking.
  const grants = { ...presetGrants.assistant, tasks: "view", needs_you: "view" } as const;
  service.controls.storeAccess(cast.lina.email, { preset: "custom", grants });
  const headers = { Authorization: `Bearer ${await enterAs(page, service, cast.lina)}` };
  const [{ id }] = await (await page.request.get("/v1/circles", { headers })).json();
  await page.goto(`/feed?circle=${id}&done=true&q=wrap-up`);
  await page.getByRole("link", { name: /^Evening wrap-up/ }).click();
  const open = page.getByRole("region", { name: "Still open" });
  // An item must be visible first, because a count of 0 buttons would also hold before the region
  // has its content.
  await expect(open.getByRole("listitem").first()).toBeVisible();
  await expect(open.getByRole("button")).toHaveCount(0);
});
