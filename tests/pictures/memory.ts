/*
 * Lists pictures of the memory page as board, list, map and editor, and with nothing to show or a
 * refused load. Filters and views are chosen in the address. Where the amount of data matters, the
 * steps set it through the service's controls and then reload, since the page was already open
 * with the earlier data.
 */
import type { Page } from "@playwright/test";
import type { Picture } from "../photograph";

const map = (page: Page) => page.locator(".map-window");

/** The whole map, or as much of it as can be seen at once. */
const mapOf = (count: number): Picture => ({
  name: `map-${count}`,
  address: "/memory?view=map",
  steps: async (page, text, { controls, samplePerson }) => {
    controls.setMemories(samplePerson.email, count);
    await page.reload();
    // Hovering waits until the map is there. isVisible below answers at once, so asked too early
    // it would end the loop before anything was loaded.
    await map(page).hover();
    const more = page.getByRole("button", { name: text("memory:loadMore") });
    while (await more.isVisible()) {
      // The wait starts before the click, so that a quick answer isn't missed.
      const loaded = page.waitForResponse(/memories/);
      await more.click();
      await loaded;
      await page.waitForTimeout(300);
    }
    // The wheel turns wherever the mouse is, and the clicks above may have left it on the button.
    await map(page).hover();
    await page.mouse.wheel(0, 480);
  },
});

export default [
  { name: "board", address: "/memory" },
  { name: "people", address: "/memory?category=contact" },
  { name: "list", address: "/memory?view=list" },
  { name: "map", address: "/memory?view=map" },
  ...[20, 100, 500].map(mapOf),
  {
    name: "map-menu",
    address: "/memory?view=map&category=preference",
    steps: (page) => page.locator(".map-entry").first().press("Enter"),
  },
  {
    name: "editor",
    address: "/memory",
    steps: (page, text) => page.getByRole("button", { name: text("memory:actions.add") }).click(),
  },
  {
    name: "none",
    address: "/memory",
    steps: async (page, _text, { controls, samplePerson }) => {
      controls.setMemories(samplePerson.email, 0);
      await page.reload();
    },
  },
  { name: "no-match", address: "/memory?q=zeppelin" },
  {
    name: "failed",
    address: "/memory",
    steps: async (page, _text, { controls }) => {
      controls.fail({ path: "/v1/memories", times: 9, how: { kind: "refuse", status: 500 } });
      await page.reload();
    },
  },
] satisfies Picture[];
