import type { Picture } from "../photograph";

export default [
  { name: "screen", address: "/feed" },
  {
    name: "account-menu",
    address: "/feed",
    steps: async (page, text) => {
      const open = page.getByRole("button", { name: text("common:shell.openSidebar") });
      if (await open.isVisible()) await open.click();
      await page.getByRole("button", { name: text("common:shell.accountMenu") }).click();
    },
  },
  {
    name: "search",
    address: "/feed",
    steps: async (page, text) => {
      await page.keyboard.press("Control+K");
      await page.getByPlaceholder(text("common:search.placeholder")).fill("lisbon");
      await page.getByRole("option").first().waitFor();
    },
  },
  { name: "settings", address: "/feed?settings=security" },
  { name: "circle-picker", address: "/circle/choose" },
] satisfies Picture[];
