import type { Picture } from "../photograph";

const address = "/pages/proposals.html";

export default [
  { name: "waiting", address },
  { name: "busy", address: `${address}?busy` },
  {
    name: "refused",
    address,
    /** A reply is held, and one of the meetings on a holiday can't be kept as it is. */
    steps: async (page, text) => {
      const held = page.getByRole("article").filter({ hasText: "Elena Petrova" }).first();
      await held.locator("footer").getByRole("button").first().click();
      await page.getByRole("button", { name: text("feed:proactivity.holiday.keepAll") }).click();
      await page.getByRole("alert").first().waitFor();
    },
  },
  {
    name: "forms",
    address,
    /** Whatever can be changed on a card is being changed. */
    steps: async (page, text) => {
      const edit = page.getByRole("button", { name: text("feed:proactivity.proposals.edit"), exact: true });
      while ((await edit.count()) > 0) await edit.first().click();
    },
  },
] satisfies Picture[];
