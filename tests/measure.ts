import { gzipSync } from "node:zlib";
import type { Browser, Page } from "@playwright/test";
import { blockNotifications, browserPlace, moveDate, noteGreeting } from "./browser";
import { startTestService, type TestService } from "./service";
import { watchSettling } from "./settle";

/** What was measured, by name and unit: "form ready (ms)". Less is better. */
type Figures = Record<string, number>;

/** Measures in a page of its own, whose processor is slowed down. */
export type Measure = (page: Page, service: TestService) => Promise<Figures>;

/** A piece of the product beside the barest page that does the same, as a file in tests/bench describes it. */
export interface Measurement {
  title: string;
  /** How often both sides take their turn; once is enough for what no busy moment changes. */
  rounds?: number;
  ours: Measure;
  bare: Measure;
  /** How much a figure may be at most: by itself, in times the bare page's, or that much more than it. */
  limits: Record<string, { most: number } | { timesBare: number } | { overBare: number }>;
  /** Why a figure may be more than twice the bare page's. */
  explained?: Record<string, string>;
}

const slowdown = 4;

/** The median of each figure. Both sides take turns, so that a busy moment strikes both. */
export async function measureBoth(
  browser: Browser,
  { ours, bare, rounds = 3 }: Pick<Measurement, "ours" | "bare" | "rounds">,
) {
  const results: { ours: Figures[]; bare: Figures[] } = { ours: [], bare: [] };
  for (let round = 0; round < rounds; round++) {
    results.ours.push(await measureOnce(browser, ours));
    results.bare.push(await measureOnce(browser, bare));
  }
  return { ours: medians(results.ours), bare: medians(results.bare) };
}

async function measureOnce(browser: Browser, measure: Measure): Promise<Figures> {
  const service = await startTestService();
  const context = await browser.newContext({ ...browserPlace, baseURL: service.url });
  await moveDate(context, service.controls.now());
  await noteGreeting(context);
  await blockNotifications(context);
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send("Emulation.setCPUThrottlingRate", { rate: slowdown });
  const figures = await measure(page, service);
  await context.close();
  await service.close();
  return figures;
}

function medians(all: Figures[]): Figures {
  const names = Object.keys(all[0] ?? {});
  return Object.fromEntries(names.map((name) => [name, median(all.map((figures) => figures[name] ?? 0))]));
}

export function median(values: number[]): number {
  return values.toSorted((one, other) => one - other)[Math.floor(values.length / 2)] ?? 0;
}

/** The function it gives back tells how many kilobytes of script, compressed, the page has loaded since, each once. */
export function weighScripts(page: Page): () => Promise<number> {
  const settle = watchSettling(page);
  const scripts = new Map<string, Promise<Buffer>>();
  page.on("response", (response) => {
    const isKnown = scripts.has(response.url());
    if (!isKnown && response.request().resourceType() === "script") {
      scripts.set(response.url(), response.body());
    }
  });
  return async () => {
    await settle();
    const bodies = await Promise.all(scripts.values());
    return bodies.reduce((sum, body) => sum + gzipSync(body).length, 0) / 1000;
  };
}

/** How many milliseconds each frame took while something happened. */
export async function frameTimes(page: Page, act: () => Promise<unknown>): Promise<number[]> {
  const frames = await page.evaluateHandle(() => {
    const times: number[] = [];
    let last = performance.now();
    requestAnimationFrame(function note(now) {
      times.push(now - last);
      last = now;
      requestAnimationFrame(note);
    });
    return times;
  });
  await act();
  return frames.jsonValue();
}

/** The function it gives back tells how many milliseconds the page has worked while something happened. */
export async function workTime(page: Page): Promise<(act: () => Promise<unknown>) => Promise<number>> {
  const session = await page.context().newCDPSession(page);
  await session.send("Performance.enable");
  async function worked() {
    const { metrics } = await session.send("Performance.getMetrics");
    return (metrics.find(({ name }) => name === "TaskDuration")?.value ?? 0) * 1000;
  }
  return async (act) => {
    const before = await worked();
    await act();
    return (await worked()) - before;
  };
}

/** Resolves once the page has done all that it does while nobody asks for anything. */
export async function rest(page: Page) {
  const work = await workTime(page);
  while ((await work(() => page.waitForTimeout(500))) > 100);
}
