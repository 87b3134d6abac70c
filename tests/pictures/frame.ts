import type { Page } from "@playwright/test";
import type { TextKey } from "~/client/i18n/catalogue";
import type { Picture } from "../photograph";

async function openSidebar(page: Page, text: (key: TextKey) => string): Promise<void> {
  const open = page.getByRole("button", { name: text("common:shell.openSidebar") });
  if (await open.isVisible()) await open.click();
}

export default [
  { name: "screen", address: "/feed" },
  {
    name: "account-menu",
    address: "/feed",
    steps: async (page, text) => {
      await openSidebar(page, text);
      await page.getByRole("button", { name: text("common:shell.accountMenu") }).click();
    },
  },
  {
    name: "search",
    address: "/feed",
    steps: async (page, text) => {
      await page.getByRole("main").waitFor();
      await page.keyboard.press("Control+K");
      await page.getByPlaceholder(text("common:search.placeholder")).fill("lisbon");
      await page.getByRole("option").first().waitFor();
    },
  },
  {
    name: "bug-report",
    address: "/feed",
    steps: async (page, text) => {
      await openSidebar(page, text);
      await page.locator("[data-slot=sidebar]").getByText(text("support:bug.button")).click();
      await page.getByLabel(text("support:bug.whatLabel")).fill(text("support:bug.whatPlaceholder"));
      const picture = {
        name: "Screenshot 2026-10-14.png",
        mimeType: "image/png",
        buffer: Buffer.from("PNG"),
      };
      await page.getByRole("dialog").locator("input[type=file]").setInputFiles(picture);
    },
  },
  { name: "settings", address: "/feed?settings=security" },
  {
    name: "circle-picker",
    address: "/circle/choose",
    /** Whoever has a part in one circle only isn't asked. */
    steps: async (page) => {
      await page.route("**/v1/circles", async (route) => {
        const response = await route.fetch();
        const [circle] = await response.json();
        const other = {
          ...circle,
          id: "other",
          preset: "family",
          owner: { email: "lina@haddad-saab.example" },
        };
        await route.fulfill({
          response,
          json: [circle, other, { ...other, id: "paused", status: "paused" }],
        });
      });
      await page.goto("/circle/choose");
      await page.getByText("lina@haddad-saab.example").first().waitFor();
    },
  },
] satisfies Picture[];
