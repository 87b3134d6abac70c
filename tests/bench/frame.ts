/*
 * Measures how much script the signed-in frame loads on top of the sign-in screen, and how long a
 * change of screen takes from press to paint. The bare side does the same changes on two plain
 * pages, where all script counts because no sign-in comes before. The script's weight is only
 * reported, as just the change of screen has a limit.
 */
import type { Page } from "@playwright/test";
import { enterAsMaya } from "../journey";
import { type Measurement, median, weighScripts } from "../measure";

/** Resolves with the time from the press on a link until its screen has been painted. */
function timeChange(name: string): Promise<number> {
  const link = [...document.querySelectorAll("a")].find(({ textContent }) => textContent === name);
  const start = performance.now();
  link?.click();
  return new Promise((resolve) => {
    // Looks in every frame until the heading reads the same as the link. A screen whose heading
    // differs from its link would never end the wait.
    requestAnimationFrame(function look() {
      const isShown = document.querySelector("h1")?.textContent === name;
      if (isShown) setTimeout(() => resolve(performance.now() - start));
      else requestAnimationFrame(look);
    });
  });
}

async function measureChange(page: Page): Promise<number> {
  await page.getByRole("link", { name: "Mail" }).waitFor();
  const times: number[] = [];
  // The names alternate, so each press leads to another screen. The median keeps a slow first
  // visit out: 400, 40, 42, 44, 46, 48 and 50 ms give 46.
  for (const name of ["Mail", "Calendar", "Mail", "Calendar", "Mail", "Calendar", "Mail"]) {
    times.push(await page.evaluate(timeChange, name));
  }
  return median(times);
}

export default {
  title: "The signed-in frame, after the sign-in screen, beside a bare router with two plain pages",
  async ours(page, service) {
    const weight = weighScripts(page);
    await page.goto("/auth/login");
    // Taken before signing in and subtracted at the end: 90 kB here and 250 kB later make 160 kB
    // of further script.
    const ofSignIn = await weight();
    await enterAsMaya(page, service);
    await page.goto("/feed");
    const change = await measureChange(page);
    return {
      "further script, compressed (kB)": (await weight()) - ofSignIn,
      "change of screen (ms)": change,
    };
  },
  async bare(page) {
    const weight = weighScripts(page);
    await page.goto("/pages/bare-router.html");
    const change = await measureChange(page);
    return { "further script, compressed (kB)": await weight(), "change of screen (ms)": change };
  },
  limits: { "change of screen (ms)": { most: 300 } },
  explained: {
    "further script, compressed (kB)":
      "The frame searches, navigates and counts; the plain pages are a word each.",
    "change of screen (ms)": "A mailbox and a month are drawn, against a word.",
  },
} satisfies Measurement;
