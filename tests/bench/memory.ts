/*
 * Measures the memory page with 2,000 memories in `ours`. In `bare`, two plain pages and the same
 * page with 100 memories stand beside it. Both runs use the same helpers and end in figuresOf, so
 * that their figures bear the same names and the limits can compare them. loadAll, loadFonts,
 * changeView and scrollThrough are handed to page.evaluate and run inside the page, so they can
 * use nothing else from this module. The steps of a run depend on their order: each starts with
 * the view, the search text and the pointer that the one before has left.
 */
import type { Page } from "@playwright/test";
import { button, enterAsMaya } from "../journey";
import { frameTimes, type Measurement } from "../measure";
import type { TestService } from "../service";

/**
 * These names give the limits their keys, so they have to be the same as those that changing()
 * goes through, which give the figures theirs.
 */
const views = ["Cards", "List", "Map"] as const;

/** The first Arabic name has its font fetched, and the whole page laid out anew: once, whatever one scrolls. */
const loadFonts = () => Promise.all(Array.from(document.fonts, (font) => font.load()));

/** Presses "Load more" until there is no more. */
async function loadAll(): Promise<void> {
  // The button is looked up anew at each turn. Both of its labels count, since it would otherwise
  // seem to be gone while it loads.
  const findMore = () =>
    [...document.querySelectorAll("button")].find(({ textContent }) =>
      /^(Load more|Loading…)$/.test(textContent),
    );
  for (let more = findMore(); more; more = findMore()) {
    // A busy button is left alone and looked at again in the next frame.
    if (more.ariaBusy !== "true") more.click();
    await new Promise(requestAnimationFrame);
  }
}

/**
 * Ends with the whole list loaded and the fonts fetched, so that neither falls into a figure
 * measured later.
 */
async function openMemory(page: Page, service: TestService, count: number) {
  service.controls.setMemories(service.samplePerson.email, count);
  await enterAsMaya(page, service);
  await page.goto("/memory");
  // Either sign will do: a short list may come without the button. Both may be there at once, and
  // waitFor() accepts a single element only, hence the last first().
  await button(page, "Load more").or(page.locator("article").first()).first().waitFor();
  await page.evaluate(loadAll);
  await page.evaluate(loadFonts);
}

/** How long it takes from the press until another view has been painted. */
async function changeView(name: string): Promise<number> {
  const start = performance.now();
  document.querySelector<HTMLElement>(`main button[aria-label="${name}"]`)?.click();
  // A frame's callback runs before that frame is painted. The timeout set within it runs
  // afterwards, so the painting is part of the time.
  await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  return performance.now() - start;
}

/** The map never rests: something of it always floats. */
const pause = (page: Page) => page.waitForTimeout(1000);

async function changing(page: Page) {
  const figures: Record<string, number> = {};
  // Cards come last, so that `ours` goes on to scroll through the cards.
  for (const view of ["List", "Map", "Cards"]) {
    await pause(page);
    figures[`change to ${view} (ms)`] = await page.evaluate(changeView, view);
  }
  return figures;
}

async function longestFrame(page: Page, act: () => Promise<unknown>): Promise<number> {
  // What the step before has set going gets a second to settle outside the measured time.
  await pause(page);
  return Math.max(...(await frameTimes(page, act)));
}

/** Goes through a long list, in leaps as with the scroll bar and with a turn of the wheel after each. */
async function scrollThrough(): Promise<void> {
  let scroller = document.querySelector("[data-index]")?.parentElement;
  // Climbs from an item of the list to the nearest ancestor that scrolls by its computed style.
  while (scroller && getComputedStyle(scroller).overflowY !== "auto") scroller = scroller.parentElement;
  if (!scroller) throw new Error("Nothing scrolls.");
  for (let leap = 0; leap < 50; leap++) {
    // The height is read at each leap, since it may change while items are drawn. At 100,000 px,
    // leap 25 goes to 50,000 and the last one to 98,000.
    scroller.scrollTop = (leap / 50) * scroller.scrollHeight;
    await new Promise(requestAnimationFrame);
    scroller.scrollTop += 100;
    await new Promise(requestAnimationFrame);
  }
}

const scrolling = (page: Page) => longestFrame(page, () => page.evaluate(scrollThrough));

const searching = (page: Page, words: string) =>
  longestFrame(page, () => page.getByRole("searchbox").pressSequentially(words, { delay: 100 }));

/** Takes what lies under the pointer far away and back. */
const dragging = (page: Page) =>
  longestFrame(page, async () => {
    await page.mouse.move(660, 224);
    await page.mouse.down();
    // The way ends where it began, so the pointer is back at its first place when the wheel is
    // turned next.
    for (const [x, y] of [
      [300, 700],
      [1100, 300],
      [660, 224],
    ] as const) {
      await page.mouse.move(x, y, { steps: 40 });
    }
    await page.mouse.up();
  });

const zooming = (page: Page) =>
  longestFrame(page, async () => {
    // Fifteen turns one way and fifteen back, 600 px each.
    for (let turn = 0; turn < 30; turn++) await page.mouse.wheel(0, turn < 15 ? 40 : -40);
  });

export default {
  title:
    "2,000 memories: another view beside that of 100, scrolled and searched beside a bare list, the map moved beside a bare block",
  async ours(page, service) {
    await openMemory(page, service, 2000);
    const changes = await changing(page);
    const cards = await scrolling(page);
    await button(page, "Search memory").click();
    const searched = await searching(page, "kitchen");
    // Typing adds to what a field holds, so the first word has to go before the same is typed on
    // the map.
    await page.getByRole("searchbox").fill("");
    await button(page, "Map").click();
    // The drag has to come first: it brings the pointer to the spot at which the wheel then turns.
    const frames = { moved: await dragging(page), zoomed: await zooming(page) };
    const searchedOnMap = await searching(page, "kitchen");
    return figuresOf({ ...frames, cards, searched, searchedOnMap }, changes);
  },
  async bare(page, service) {
    await page.goto("/pages/bare-block.html");
    const frames = { moved: await dragging(page), zoomed: await zooming(page) };
    await page.goto("/pages/bare-list.html");
    await page.getByRole("button").click();
    const cards = await scrolling(page);
    const searched = await searching(page, "4321");
    // The changes of view have no bare page. They are compared with the same page holding 100
    // memories.
    await openMemory(page, service, 100);
    // The bare list has no map, so its one search stands beside both of ours.
    return figuresOf({ ...frames, cards, searched, searchedOnMap: searched }, await changing(page));
  },
  limits: {
    ...Object.fromEntries(views.map((view) => [`change to ${view} (ms)`, { timesBare: 2 }])),
    "longest frame while scrolling (ms)": { overBare: 50 },
    "longest frame while searching (ms)": { overBare: 50 },
    "longest frame while searching on the map (ms)": { overBare: 50 },
    "longest frame while dragging the map (ms)": { overBare: 50 },
    "longest frame while zooming the map (ms)": { overBare: 50 },
  },
} satisfies Measurement;

interface Frames {
  cards: number;
  searched: number;
  searchedOnMap: number;
  moved: number;
  zoomed: number;
}

/**
 * Stands below the object that uses it. That works because `ours` and `bare` call it only once the
 * whole module has been evaluated.
 */
const figuresOf = (
  { cards, searched, searchedOnMap, moved, zoomed }: Frames,
  changes: Record<string, number>,
) => ({
  ...changes,
  "longest frame while scrolling (ms)": cards,
  "longest frame while searching (ms)": searched,
  "longest frame while searching on the map (ms)": searchedOnMap,
  "longest frame while dragging the map (ms)": moved,
  "longest frame while zooming the map (ms)": zoomed,
});
