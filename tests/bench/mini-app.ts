/*
 * Weighs the scripts of the mini app and of the sign-in screen, each until its first content
 * shows. Both go through weigh(), which differs only in the address and in what counts as ready.
 */
import type { Page } from "@playwright/test";
import { servicePages } from "~/service/core/protocol";
import { type Measurement, weighScripts } from "../measure";

async function weigh(page: Page, address: string, isReady: () => Promise<void>) {
  // Has to start before the page is opened, so that its first scripts are weighed too.
  const weight = weighScripts(page);
  await page.goto(address);
  await isReady();
  return { "script, compressed (kB)": await weight() };
}

export default {
  title: "The mini app with the cards of its first tab, beside the sign-in screen",
  ours: (page) =>
    weigh(page, servicePages.telegram, () =>
      page.frameLocator("iframe").getByRole("article").first().waitFor(),
    ),
  bare: (page) => weigh(page, "/auth/login", () => page.locator("input").first().waitFor()),
  limits: { "script, compressed (kB)": { overBare: 80 } },
} satisfies Measurement;
