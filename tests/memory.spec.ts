/*
 * Takes the memory page through its cards, its list and its map: writing, finding, changing and
 * deleting, what a member of a circle may do, and whether the keyboard reaches everything. The
 * helpers find things by their text and go through the same menus as a user would. Most
 * expectations lean on texts and numbers of the sample data, so a change there can break them.
 * Some tests also speak to the service directly, to set rights or to add something behind the
 * page's back.
 */
import { expect, type Page } from "@playwright/test";
import { type Grants, presetGrants } from "~/service/circles/rights";
import { idOf } from "~/service/core/ids";
import { cast } from "~/service/sample/cast";
import { holdAnswer } from "./held-answer";
import { alert, button, enterAs, enterAsMaya, expectInOrder, findBarriers, heading, test } from "./journey";
import type { TestService } from "./service";

const { lina, huda } = cast;

/**
 * The text may be any part of the card, in upper or lower case, so it has to be one that no other
 * card contains.
 */
const card = (page: Page, text: string) => page.getByRole("article").filter({ hasText: text });
const node = (page: Page, text: string) =>
  page.getByRole("region", { name: "Map" }).getByRole("button", { name: text });
/**
 * Doesn't find the question before a deletion, which has the role alertdialog.
 */
const dialog = (page: Page) => page.getByRole("dialog");

async function open(page: Page, service: TestService, address = "/memory") {
  await enterAsMaya(page, service);
  await page.goto(address);
  // Waits for the heading, so that what follows doesn't act on a page that is still loading.
  await heading(page, "Memory").waitFor();
}

async function chooseFor(page: Page, text: string, deed: string) {
  await card(page, text).getByRole("button", { name: "Memory actions" }).click();
  // Looked for in the whole page and not within the card, so it doesn't matter where the menu is
  // put.
  await page.getByRole("menuitem", { name: deed }).click();
}

const confirmDelete = (page: Page) =>
  page.getByRole("alertdialog").getByRole("button", { name: "Delete" }).click();

test("a memory is written, found, corrected, kept and deleted, in whatever view", async ({
  page,
  service,
}) => {
  await open(page, service);
  await expectInOrder(page);
  await button(page, "Add a memory").click();
  // Saved while still empty, which must bring a message and leave the form open for the text.
  await button(page, "Save").click();
  await expect(alert(page, "Enter the memory text")).toBeVisible();
  await page.getByLabel("What to remember").fill("  Never meets on a Tuesday  ");
  await button(page, "Save").click();
  // No category was chosen, so this is the one a new memory gets by itself.
  await expect(card(page, "Never meets on a Tuesday")).toContainText("Preferences");

  // What is looked for stands on the last page.
  await button(page, "Search memory").click();
  await page.getByRole("searchbox").fill("telephone");
  await expect(page.getByText("No matches")).toBeVisible();
  await page.getByRole("searchbox").fill("scissors");
  await expect(page).toHaveURL("/memory?q=scissors");
  await button(page, "List").click();
  const row = page.getByRole("listitem").filter({ hasText: "The good scissors are Lina's" });
  await row.hover();
  await row.getByRole("button", { name: "Edit" }).click();
  await page.getByLabel("What to remember").fill("The good scissors are everybody's");
  await page.getByRole("combobox", { name: "Category" }).click();
  await page.getByRole("option", { name: "Projects" }).click();
  await button(page, "Save").click();
  await expect(dialog(page)).toBeHidden();
  // The new category moves the memory to another group, while the search for one of its words
  // still finds it.
  await expect(page.getByRole("region", { name: "Projects" })).toContainText(
    "The good scissors are everybody's",
  );

  await page.getByRole("searchbox").fill("2231");
  const changedByLina = page.getByText(/^Last changed by/);
  await changedByLina.hover();
  await button(page, "Keep").click();
  // Keeping the change takes away the note about who made it.
  await expect(changedByLina).toBeHidden();

  await button(page, "Map").click();
  // The second press closes the search, so that 2231 no longer narrows the map and the memory
  // written at the start can be found.
  await button(page, "Search memory").click();
  await page.getByRole("group", { name: "Category" }).getByRole("button", { name: "Preferences" }).click();
  await node(page, "Never meets on a Tuesday").press("Enter");
  await page.getByRole("menuitem", { name: "Delete" }).click();
  await confirmDelete(page);
  await expect(node(page, "Never meets on a Tuesday")).toBeHidden();
  await page.reload();
  // Comes before the check for the deleted one, which would also pass on a map not yet filled.
  // Attached is enough, as the node may lie out of sight.
  await expect(node(page, "Mornings are for drawing")).toBeAttached();
  await expect(node(page, "Never meets on a Tuesday")).toBeHidden();
});

test("of two that are deleted at once, the one that is refused comes back in its old place", async ({
  page,
  service,
}) => {
  await open(page, service, "/memory?category=personal");
  // Reads the texts as they are at that moment, without waiting; hence the waits for a card before
  // each use.
  const texts = () => page.getByRole("article").locator("p").allTextContents();
  await card(page, "Allergic to shellfish").waitFor();
  const before = await texts();
  const path = `/v1/memories/${idOf("memory", "Allergic to shellfish")}`;
  service.controls.fail({ path, method: "DELETE", how: { kind: "refuse", status: 500 } });
  // Holds the refusal back, so that the second deletion happens while the first is still
  // undecided.
  const refusal = await holdAnswer(page, path);
  for (const text of ["Allergic to shellfish", "Grew up in Beirut"]) {
    await chooseFor(page, text, "Delete");
    await confirmDelete(page);
    // The card goes at once, before the service has answered.
    await expect(card(page, text)).toBeHidden();
  }
  refusal.release();
  await expect(card(page, "Allergic to shellfish")).toBeVisible();
  const left = before.filter((text) => !text.startsWith("Grew up in Beirut"));
  // Only as many cards as should be left are compared, as others may follow after them: of A, B, C
  // without B, the first two must be A, C.
  expect((await texts()).slice(0, left.length)).toEqual(left);
});

test("a person is deleted with all that is known about them", async ({ page, service }) => {
  await open(page, service, "/memory?q=nasser&category=contact");
  await chooseFor(page, huda.email, "Delete");
  await confirmDelete(page);
  await expect(card(page, huda.email)).toBeHidden();
  await page.getByRole("searchbox").fill("stone before it is cut");
  await expect(page.getByText("No matches")).toBeVisible();
});

test("in a circle one sees what the owner lets one see, and changes nothing about people", async ({
  page,
  service,
}) => {
  // Entering also gives the token, with which the service is asked for the circle's id that the
  // addresses below need.
  const headers = { Authorization: `Bearer ${await enterAs(page, service, lina)}` };
  const [{ id }] = await (await page.request.get("/v1/circles", { headers })).json();
  // Each call starts from the family preset again, so nothing of an earlier call remains. The page
  // is opened anew or reloaded afterwards to show the new rights.
  const letInto = (levels: Partial<Grants>) =>
    service.controls.storeAccess(lina.email, {
      preset: "custom",
      grants: { ...presetGrants.family, ...levels },
    });
  // Locators search anew whenever they are used, so they can be made before the page is open and
  // serve for all three rounds.
  const seen = {
    people: page.getByRole("region", { name: "Contacts" }),
    person: card(page, huda.email),
    memory: card(page, "Allergic to shellfish"),
  };

  letInto({ contacts: "view", memory: "off" });
  await page.goto(`/memory?circle=${id}&q=nasser`);
  await expect(seen.person).toBeVisible();
  await expect(seen.memory).toBeHidden();
  await expect(button(page, "Add a memory")).toBeHidden();
  await seen.person.getByRole("button", { name: "Memory actions" }).click();
  // A list must match in full: one entry and no other, so nothing that would change the person.
  await expect(page.getByRole("menuitem")).toHaveText(["Open card"]);

  letInto({ contacts: "off", memory: "prepare" });
  await page.goto(`/memory?circle=${id}`);
  await expect(seen.memory).toBeVisible();
  await expect(seen.people).toBeHidden();
  // The level prepare allows a memory to be edited, as the next steps do, but not everything to be
  // cleared.
  await expect(button(page, "Clear all")).toBeHidden();
  await chooseFor(page, "Allergic to shellfish", "Edit");
  await page.getByLabel("What to remember").fill("Allergic to shellfish, and to waiting");
  await button(page, "Save").click();
  // The dot stands for whatever single character comes before the name.
  await expect(card(page, "and to waiting")).toContainText(/Last changed by .Lina Saab/);

  letInto({ contacts: "view", memory: "view" });
  await page.reload();
  await expect(seen.memory).toBeVisible();
  await expect(seen.people).toBeVisible();
  // With the right to view alone, the card has no button left, not even the one for its menu.
  await expect(seen.memory.getByRole("button")).toHaveCount(0);
});

test("the Tab key leads to every card, however far down it is", async ({ page, service }) => {
  await open(page, service, "/memory?category=preference");
  await expect(page.getByText("50 memories")).toBeAttached();
  // Starts at the last category, so that the next Tab should land on the first card.
  await page.getByRole("group", { name: "Category" }).getByRole("button").last().focus();
  // Undefined once the focus is outside the cards, which ends the loop.
  const focusedCard = () => page.evaluate(() => document.activeElement?.closest("article")?.textContent);
  const reached = new Set<string>();
  for (;;) {
    await page.keyboard.press("Tab");
    const text = await focusedCard();
    if (!text) break;
    // A set, because a card with several stops for the Tab key counts once.
    reached.add(text);
  }
  expect(reached.size).toBe(50);
});

test("the Tab key leads to every memory on the map, however far out it lies", async ({ page, service }) => {
  await open(page, service, "/memory?view=map");
  await page.getByRole("region", { name: "Map" }).focus();
  const reached = new Set<string>();
  for (;;) {
    await page.keyboard.press("Tab");
    // Undefined outside the map's buttons, which ends the loop. A button without an id gives an
    // empty text instead, and is passed over without ending it.
    const id = await page.evaluate(() => document.activeElement?.closest(".map-window button")?.id);
    if (id === undefined) break;
    if (id) reached.add(id);
  }
  expect(reached.size).toBe(100);
});

test("the map is moved by mouse and keyboard, and whatever gets the focus comes into sight", async ({
  page,
  service,
}) => {
  await open(page, service, "/memory?view=map&category=personal");
  const map = page.getByRole("region", { name: "Map" });
  const centre = map.getByRole("img", { name: "ORVIK" });
  // Where the middle of the map stands on the screen, in whole pixels, as a box may have
  // fractions. Comparing two such places shows how far the map was moved.
  const place = async () => {
    const { x = 0, y = 0 } = (await centre.boundingBox()) ?? {};
    return [Math.round(x), Math.round(y)];
  };
  // Leaves out the button of the category itself, so only the memories around it are counted.
  const memories = map.getByRole("button", { name: /./ }).filter({ hasNotText: "Personal" });
  await centre.waitFor();
  const barriers = await findBarriers(page, ".map-window");
  // The map goes on beneath the bars that float over it, and nobody can tell the contrast of what lies there.
  expect(barriers.filter((barrier) => !barrier.startsWith("color-contrast, undecided"))).toEqual([]);
  const [x = 0, y = 0] = await place();

  await map.focus();
  await page.keyboard.press("ArrowRight");
  // The view goes to the right, so the map slides to the left: from x = 500 to 404, at the same
  // height. Polled, as the move may take a moment.
  await expect.poll(place).toEqual([x - 96, y]);
  await page.keyboard.press("-");
  await expect(map.getByText("80%")).toBeVisible();

  // Tab leads to each in turn, wherever it lies.
  await page.keyboard.press("Tab");
  // A ratio of 1 asks for the whole button, not just an edge of it.
  await expect(map.getByRole("button", { name: "Collapse: Personal" })).toBeInViewport({ ratio: 1 });
  for (const text of ["Lives in Jumeirah 3", "Noor is nine", "Her mother Salma"]) {
    await page.keyboard.press("Tab");
    await expect(node(page, text)).toBeFocused();
    await expect(node(page, text)).toBeInViewport({ ratio: 1 });
  }
  // The focus alone brings up the tooltip, with more of the text than was searched for on the
  // node.
  await expect(page.getByRole("tooltip")).toContainText("Her mother Salma lives in Amman");

  await map.getByRole("button", { name: "Collapse: Personal" }).click();
  await expect(memories).toHaveCount(0);
  await expect(map.getByRole("button", { name: "Expand: Personal" })).toHaveText(/48/);
});

test("what the assistant has just remembered is there when the page is looked at", async ({
  page,
  service,
}) => {
  await open(page, service);
  // Opens the menu of a card first, to see whether it survives the new card that is about to come.
  await card(page, "Allergic to shellfish").getByRole("button").click();
  const token = await enterAsMaya(page, service);
  // Sent straight to the service, so the page can't know of it by itself.
  await page.request.post("/v1/memories", {
    headers: { Authorization: `Bearer ${token}` },
    data: { content: "The fig tree at home needs water" },
  });
  // Stands in for the user's return to the page, on which it asks the service again.
  await page.evaluate(() => dispatchEvent(new Event("visibilitychange")));
  // Found by its tag, as getByRole passes over what is hidden from assistive technology, and the
  // page behind an open menu may be.
  await expect(page.locator("article", { hasText: "The fig tree at home needs water" })).toBeVisible();
  // The card has moved on, and what was open there still is.
  await page.getByRole("menuitem", { name: "Edit" }).press("Enter");
  await expect(page.getByLabel("What to remember")).toHaveValue("Allergic to shellfish");
});
