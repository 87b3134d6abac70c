import type { Page } from "@playwright/test";
import { enterAsMaya } from "../journey";
import type { Measurement } from "../measure";

const screens = ["/feed", "/mail", "/messenger", "/storage", "/calendar", "/memory", "/integrations"];

/** Goes round the screens by the navigation's links, staying on each until it has been painted. */
async function goRound({ screens, changes }: { screens: string[]; changes: number }): Promise<void> {
  for (let change = 0; change < changes; change++) {
    const screen = screens[change % screens.length];
    const link = document.querySelector<HTMLElement>(`nav a[href^="${screen}"]`);
    if (!link) throw new Error(`Nothing leads to ${screen}.`);
    link.click();
    while (location.pathname !== screen) await new Promise(requestAnimationFrame);
    await new Promise((resolve) => setTimeout(resolve, 100));
    await new Promise(requestAnimationFrame);
  }
}

/** What the page holds once nothing is left that it doesn't need. */
async function heldMegabytes(page: Page): Promise<number> {
  const session = await page.context().newCDPSession(page);
  // What one collection frees may have held on to more.
  for (let times = 0; times < 3; times++) await session.send("HeapProfiler.collectGarbage");
  const { usedSize } = await session.send("Runtime.getHeapUsage");
  return usedSize / 1_000_000;
}

export default {
  title: "What the page holds after 500 changes of screen, beyond what it held after 50",
  rounds: 1,
  async ours(page, service) {
    await enterAsMaya(page, service);
    await page.goto("/feed");
    await page.locator(`nav a[href="/mail"]`).waitFor();
    await page.evaluate(goRound, { screens, changes: 50 });
    const before = await heldMegabytes(page);
    await page.evaluate(goRound, { screens, changes: 450 });
    return { "held more (MB)": (await heldMegabytes(page)) - before };
  },
  bare: async () => ({}),
  limits: { "held more (MB)": { most: 5 } },
} satisfies Measurement;
