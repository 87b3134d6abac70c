/*
 * Checks that changes to notes and preferences show at once and stay within the space they were
 * made in. The notes are served by route handlers in openNotes, which pick the space by a request
 * header and hold each change until answerChange settles it. A test can thus press several
 * buttons, or enter another space, while answers are outstanding, and then decide each one in the
 * order the requests arrived.
 */
import { expect, type Page, type Request, type Route } from "@playwright/test";
import { enterAsMaya, test } from "./journey";
import type {} from "./pages/core";
import type { TestService } from "./service";

const circle = "cm_ab12";

/** Shows the notes, of which each space has its own. A change waits until the test answers it. */
async function openNotes(page: Page, service: TestService) {
  // Both spaces use the same ids, so an answer filed under the wrong space would visibly alter a
  // note there.
  const notes = (space: string) => [
    { id: "n1", title: `${space} one`, isPinned: false },
    { id: "n2", title: `${space} two`, isPinned: false },
  ];
  const stored = new Map([
    ["own", notes("Own")],
    [circle, notes("Circle")],
  ]);
  const changes: Route[] = [];
  // A request without the header belongs to the user's own space, and an unknown circle gets an
  // empty list.
  const notesOf = (request: Request) => stored.get(request.headers()["x-orvik-circle"] ?? "own") ?? [];
  await page.route("**/v1/notes", (route) => route.fulfill({ json: { items: notesOf(route.request()) } }));
  await page.route("**/v1/notes/*", async (route) => {
    if (route.request().method() !== "GET") changes.push(route);
    else await route.fulfill({ json: notesOf(route.request())[0] });
  });
  await enterAsMaya(page, service);
  await page.goto("/pages/spaces.html");
  return {
    /** Answers the oldest change that waits. */
    async answerChange(refusal?: number) {
      // A press may be ahead of its request, so this waits until there is one to answer.
      await expect.poll(() => changes.length).toBeGreaterThan(0);
      const route = changes.shift();
      const [note] = route ? notesOf(route.request()) : [];
      if (refusal) await route?.fulfill({ status: refusal, json: {} });
      else await route?.fulfill({ json: Object.assign(note ?? {}, route.request().postDataJSON()) });
    },
  };
}

const press = (page: Page, name: string | RegExp) => page.getByRole("button", { name }).click();
const shownNotes = (page: Page) => page.getByRole("listitem");

test("a change shows at once in list and record, and a refusal takes back nothing but itself", async ({
  page,
  service,
}) => {
  const { answerChange } = await openNotes(page, service);
  await expect(shownNotes(page)).toHaveText(["Own one", "Own two"]);

  await press(page, "Rename");
  await press(page, "Pin");
  await press(page, "Delete");
  await expect(shownNotes(page)).toHaveText(["Renamed (pinned)"]);
  await expect(page.getByRole("heading")).toHaveText("Renamed");

  // This refuses the rename. Title and heading go back, while the pin and the delete, still
  // unanswered, stay in effect.
  await answerChange(409);
  await expect(page.getByRole("heading")).toHaveText("Own one");
  await expect(shownNotes(page)).toHaveText(["Own one (pinned)"]);
  // The second request is the delete, as the return of "Own two" shows. The pin was pressed
  // earlier but is answered last.
  await answerChange(409);
  await expect(shownNotes(page)).toHaveText(["Own one (pinned)", "Own two"]);
  await answerChange();
  await expect(shownNotes(page)).toHaveText(["Own one (pinned)", "Own two"]);
});

test("the late answer to a change is in no other space's data", async ({ page, service }) => {
  const { answerChange } = await openNotes(page, service);
  await expect(shownNotes(page)).toHaveText(["Own one", "Own two"]);
  await press(page, "Rename");
  await press(page, "Delete");
  await page.getByRole("link", { name: "Enter" }).click();
  await expect(shownNotes(page)).toHaveText(["Circle one", "Circle two"]);

  // Both answers belong to the user's own space, though the circle is on screen by now. Had they
  // landed here, the first note would read "Renamed" or the second would be missing.
  await answerChange();
  await answerChange();
  await press(page, "Pin");
  await answerChange();
  await expect(shownNotes(page)).toHaveText(["Circle one (pinned)", "Circle two"]);
});

test("preferences that are being saved while a circle is entered are saved", async ({ page, service }) => {
  await openNotes(page, service);
  await expect(page.getByRole("button", { name: "Alerts on" })).toBeVisible();
  const saves: Route[] = [];
  // Only saves are held back; reading the preferences goes on as usual.
  await page.route("**/v1/me/preferences", async (route) => {
    if (route.request().method() === "PATCH") saves.push(route);
    else await route.continue();
  });
  await press(page, "Alerts on");
  await press(page, "Replies prepare");
  await page.getByRole("link", { name: "Enter" }).click();
  await expect(shownNotes(page)).toHaveText(["Circle one", "Circle two"]);
  // The handler goes before the held save is let through, so that a save sent after it reaches the
  // service directly instead of waiting here.
  await page.unroute("**/v1/me/preferences");
  await saves[0]?.continue();

  // The request is made inside the page with its own client, so it shows what the service has
  // stored and not merely what the buttons say.
  const stored = () => page.evaluate(() => core.apiMutator("/v1/me/preferences"));
  await expect.poll(stored).toMatchObject({ connection_alerts: false, proactive_level_replies: "off" });
  await expect(page.getByRole("button", { name: "Alerts off" })).toBeVisible();
});
