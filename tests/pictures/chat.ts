import type { Picture } from "../photograph";

export default [
  { name: "new", address: "/chat" },
  {
    name: "conversation",
    address: "/chat",
    steps: async (page) => {
      const open = page.getByRole("button", { name: /Open sidebar|فتح الشريط/ });
      if (await open.isVisible()) await open.click();
      await page.getByRole("link", { name: "Joinery quotes for the Nasser kitchen" }).click();
    },
  },
] satisfies Picture[];
