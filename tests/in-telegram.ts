import type { FrameLocator, Page } from "@playwright/test";
import { servicePages } from "~/service/core/protocol";

/** Opens the mini app as Telegram's web client does, and gives the frame that it stands in. */
export async function launch(
  page: Page,
  choices: { as?: string; data?: string; theme?: string; open?: string } = {},
) {
  await page.goto(`${servicePages.telegram}?${new URLSearchParams(choices)}`);
  return page.frameLocator("iframe");
}

export const tab = (app: FrameLocator, name: string) =>
  app.getByRole("navigation", { name: "Sections" }).getByRole("link", { name });

export const appAddress = (page: Page) => page.frames()[1]?.url() ?? "";

/** What the app has last asked of Telegram and Telegram's page can't do itself. */
export const asked = (page: Page) => page.locator("#asked");
