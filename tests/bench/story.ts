/*
 * Measures what a month's story costs: the longest blocking task on its busy slides, layouts that
 * go on once the numbers stand still, and the script that it adds. `ours` opens a month without a
 * story first, to know what the page weighs without one, and then goes through the busy slides
 * with the arrow key. `bare` gives the first two figures for a page at rest.
 */
import type { Page } from "@playwright/test";
import { enterAsMaya } from "../journey";
import { type Measurement, weighScripts } from "../measure";

/** The slides on which most moves: what was handled, what was read, and the last one, which paints the picture. */
const busySlides = [2, 5, 7];
/** All numbers stand still by then. */
const countingMs = 2500;

/** The longest task that blocks the page while something is watched, in milliseconds. Short ones count as none. */
async function longestTask(page: Page, watch: () => Promise<unknown>): Promise<number> {
  // The handle points to the array in the page itself, so what the observer adds later is still
  // seen when it is read.
  const tasks = await page.evaluateHandle(() => {
    const durations: number[] = [];
    new PerformanceObserver((list) => {
      durations.push(...list.getEntries().map(({ duration }) => duration));
    }).observe({ type: "longtask" });
    return durations;
  });
  await watch();
  // Browsers report tasks from 50 ms on. The 0 is needed for a quiet page, since Math.max() of
  // nothing is -Infinity.
  return Math.max(0, ...(await tasks.jsonValue()));
}

/**
 * The browser counts the layouts from the start, so a caller has to take the difference of two
 * readings.
 */
async function countLayouts(page: Page): Promise<() => Promise<number>> {
  const session = await page.context().newCDPSession(page);
  await session.send("Performance.enable");
  return async () => {
    const { metrics } = await session.send("Performance.getMetrics");
    return metrics.find(({ name }) => name === "LayoutCount")?.value ?? 0;
  };
}

/** Resolves once what has changed is on screen. */
const painted = (page: Page) =>
  page.evaluate(() => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve))));

export default {
  title: "The story of a busy month, opened after a month without one, beside a page on which nothing moves",
  async ours(page, service) {
    await enterAsMaya(page, service);
    const weight = weighScripts(page);
    await page.goto("/recap?month=2026-07");
    await page.getByRole("button", { name: /things ORVIK handled/ }).waitFor();
    // The weight goes on adding up, so this much is taken off again at the end.
    const withoutStory = await weight();

    await page.goto("/recap?month=2026-05");
    await page.getByRole("dialog").waitFor();
    const layouts = await countLayouts(page);
    let [slide, task, layoutsAtRest] = [0, 0, 0];
    for (const busy of busySlides) {
      // `slide` is kept from one busy slide to the next: two presses lead to slide 2, three more
      // to 5 and two more to 7.
      for (; slide < busy; slide++) await page.keyboard.press("ArrowRight");
      await painted(page);
      // The worst task of all the busy slides is kept. The wait also lasts until the numbers have
      // stopped, which the count of layouts below needs.
      task = Math.max(task, await longestTask(page, () => page.waitForTimeout(countingMs)));
      const before = await layouts();
      await page.waitForTimeout(1000);
      // Adds up over the slides, so with a limit of 0 a single layout on one of them is too many.
      layoutsAtRest += (await layouts()) - before;
    }
    return {
      "longest task once a slide has come (ms)": task,
      "layouts once its numbers stand still": layoutsAtRest,
      "script that only a story brings (kB)": (await weight()) - withoutStory,
    };
  },
  async bare(page) {
    await page.goto("/pages/bare-block.html");
    return {
      "longest task once a slide has come (ms)": await longestTask(page, () =>
        page.waitForTimeout(countingMs),
      ),
      "layouts once its numbers stand still": 0,
    };
  },
  limits: {
    "longest task once a slide has come (ms)": { overBare: 50 },
    "layouts once its numbers stand still": { most: 0 },
  },
} satisfies Measurement;
