import { button } from "../journey";
import type { Picture } from "../photograph";

const address = "/pages/kit.html?half=screen";

export default [
  { name: "pieces", address: "/pages/kit.html?half=pieces" },
  {
    name: "screen",
    address,
    /** A row was archived, which can be undone, and the menu of the card beside it is open. */
    steps: async (page, text) => {
      const isNarrow = await page.evaluate(() => innerWidth < 1024);
      if (isNarrow) await button(page, text("mail:reader.back")).click();
      const row = page.locator("[data-slot=list-row]").nth(3);
      await row.hover();
      await row.locator("[aria-haspopup=menu]").click();
      await page.getByRole("menuitem").first().click();
      if (isNarrow) await page.locator("[data-slot=list-row]").nth(1).click();
      await page.locator("[data-slot=card] [aria-haspopup=menu]").first().click();
    },
  },
] satisfies Picture[];
