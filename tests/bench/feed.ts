/*
 * Measures the task feed in each style and view: the way back to it, its longest frames while it
 * is scrolled and searched, and how long a changed task stays unseen. The bare side takes its
 * frames from a plain list and the other two figures from a feed with fewer tasks. Functions given
 * to page.evaluate run in the page, so they can use nothing from this module but their arguments.
 */
import type { Page } from "@playwright/test";
import { type FeedStyle, type FeedView, feedStyles, feedViews } from "~/client/base/ui-preferences";
import { keepChoices } from "../browser";
import { button, enterAsMaya } from "../journey";
import { frameTimes, type Measurement, rest } from "../measure";
import type { TestService } from "../service";

const styleNames = { r2b: "cards", legacy: "tasks alone" };
const viewNames = { grid: "Board", list: "List" };
/**
 * Contains "second stair", the words searched for, so this task can still be found in the filtered
 * feed while its summary changes.
 */
const movingTask = "Two drawings of the second stair in A1";

/** Presses "Load more" until there is no more. */
async function loadAll(): Promise<void> {
  const paint = () => new Promise(requestAnimationFrame);
  const findMore = () => document.querySelector<HTMLElement>("main footer [role=status] + button");
  // Without this wait, a feed that is still loading would have no button and the loop below would
  // end at once.
  while (!findMore()) await paint();
  for (let more = findMore(); more; more = findMore()) {
    // A busy button is left alone, so one page isn't asked for twice. The button is looked up anew
    // in each frame until it is gone.
    if (more.ariaBusy !== "true") more.click();
    await paint();
  }
}

/** Goes to another screen and back. Resolves with the time until the feed has been painted again. */
async function comeBack(): Promise<number> {
  const hasCards = () => document.querySelector("main [data-card]") !== null;
  const until = async (isSo: () => boolean) => {
    while (!isSo()) await new Promise(requestAnimationFrame);
    // Frame callbacks run before the paint, so a timeout after them resolves once the frame has
    // been drawn.
    await new Promise((resolve) => setTimeout(resolve));
  };
  document.querySelector<HTMLElement>("a[href='/storage']")?.click();
  // The old cards have to go first, or the wait after history.back() would be over immediately.
  await until(() => !hasCards());
  // Lets the other screen settle, so that its work isn't counted in the way back.
  await new Promise((resolve) => setTimeout(resolve, 300));
  const start = performance.now();
  history.back();
  await until(hasCards);
  return performance.now() - start;
}

/** Goes through the longest list, in leaps as with the scroll bar and with a turn of the wheel after each. */
async function scrollThrough(): Promise<void> {
  const lists = [...document.querySelectorAll("ul")];
  const [longest] = lists.sort((one, other) => other.offsetHeight - one.offsetHeight);
  let scroller = longest?.parentElement ?? document.body;
  // Climbs from the tallest list to the nearest ancestor that scrolls, or to the root element if
  // none does.
  while (scroller.parentElement && getComputedStyle(scroller).overflowY !== "auto") {
    scroller = scroller.parentElement;
  }
  const leaps = 50;
  // With 10,500 pixels of content in a view of 500, a leap is 200. The last one starts at 49 × 200
  // = 9,800.
  const length = (scroller.scrollHeight - scroller.clientHeight) / leaps;
  for (let leap = 0; leap < leaps; leap++) {
    scroller.scrollTop = leap * length;
    await new Promise(requestAnimationFrame);
    scroller.scrollTop += 100;
    await new Promise(requestAnimationFrame);
  }
}

async function longestFrame(page: Page, act: () => Promise<unknown>): Promise<number> {
  // Work left over from the step before would otherwise count as this one's longest frame.
  await rest(page);
  return Math.max(...(await frameTimes(page, act)));
}

const scroll = (page: Page) => longestFrame(page, () => page.evaluate(scrollThrough));

const search = (page: Page, words: string) =>
  longestFrame(page, () => page.getByRole("searchbox").pressSequentially(words, { delay: 100 }));

/** The longest time in which nobody saw that a task changes four times a second. */
async function waitForNews(page: Page, { controls, samplePerson }: TestService): Promise<number> {
  let line = 0;
  const changing = setInterval(() => {
    line += 1;
    controls.changeTask(samplePerson.email, movingTask, { summary: `Line ${line}` });
  }, 250);
  const longest = await page.evaluate(async () => {
    const read = () => /Line \d+/.exec(document.querySelector("main")?.textContent ?? "")?.[0];
    const end = performance.now() + 3000;
    // Starts from the text that is there now, so a line left by an earlier round isn't taken for
    // news.
    let [longest, last, seen] = [0, read(), performance.now()];
    for (let now = seen; now < end; now = performance.now()) {
      // The gap is noted before a new text resets it. Steady news every 250 ms gives about 250,
      // and no news at all gives nearly 3,000, which is over the limit of 1,500.
      longest = Math.max(longest, now - seen);
      const text = read();
      if (text !== last) [last, seen] = [text, now];
      await new Promise(requestAnimationFrame);
    }
    return longest;
  });
  clearInterval(changing);
  return longest;
}

interface Frames {
  scrolling: number;
  searching: number;
}

/**
 * The steps depend on their order: the news is awaited while the search still narrows the feed,
 * and only then are the words cleared and the filter closed for the next view.
 */
async function measureLook(page: Page, service: TestService, bare?: Frames) {
  const back = await page.evaluate(comeBack);
  const scrolling = await scroll(page);
  await page.getByRole("button", { name: /^Filter/ }).click();
  const searching = await search(page, "second stair");
  const news = await waitForNews(page, service);
  await page.getByRole("searchbox").fill("");
  await page.keyboard.press("Escape");
  // Spread last, the bare list's frames replace scrolling and searching but leave back and news as
  // measured here.
  return { back, scrolling, searching, news, ...bare };
}

/** Both styles of the feed, each as a board and as a list. With frames of a bare list, only as far as it opens. */
async function measureLooks(page: Page, service: TestService, bare?: Frames) {
  const figures = new Map<string, number>();
  for (const style of feedStyles) {
    await keepChoices(page, { feedStyle: style });
    await page.goto("/feed");
    await button(page, "Load more").waitFor();
    if (!bare) await page.evaluate(loadAll);
    for (const view of feedViews) {
      await button(page, viewNames[view]).click();
      await rest(page);
      for (const [name, value] of Object.entries(await measureLook(page, service, bare))) {
        figures.set(nameOf(style, view, name), value);
      }
    }
  }
  return Object.fromEntries(figures);
}

/**
 * Figures and limits both get their names here, since a limit only applies under exactly the same
 * name. The legacy style as a grid gives "tasks alone, Board: back (ms)".
 */
const nameOf = (style: FeedStyle, view: FeedView, figure: string) =>
  `${styleNames[style]}, ${viewNames[view]}: ${figure} (ms)`;

const limits = {
  back: { timesBare: 2 },
  scrolling: { overBare: 50 },
  searching: { overBare: 50 },
  news: { most: 1500 },
} satisfies Measurement["limits"];

export default {
  title:
    "The feed with 3,000 tasks: the way back to it beside that with 100, its longest frames beside a bare list's, and how long news of a task take",
  async ours(page, service) {
    service.controls.addTasks(service.samplePerson.email, 3000);
    await enterAsMaya(page, service);
    return measureLooks(page, service);
  },
  async bare(page, service) {
    await page.goto("/pages/bare-list.html");
    await page.getByRole("button").click();
    // Has to come before signing in and opening the feed, which leave the plain list's page.
    const frames = { scrolling: await scroll(page), searching: await search(page, "4321") };
    service.controls.addTasks(service.samplePerson.email, 100);
    await enterAsMaya(page, service);
    return measureLooks(page, service, frames);
  },
  limits: Object.fromEntries(
    feedStyles.flatMap((style) =>
      feedViews.flatMap((view) =>
        Object.entries(limits).map(([name, limit]) => [nameOf(style, view, name), limit]),
      ),
    ),
  ),
} satisfies Measurement;
