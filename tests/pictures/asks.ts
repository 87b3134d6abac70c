import type { Picture } from "../photograph";

/** Opens the menu of the first saved question and chooses one of its items. */
const choose =
  (item: "repeat" | "rename" | "remove"): Picture["steps"] =>
  async (page, text) => {
    await page
      .getByRole("group", { name: text("chat:asks.groupLabel") })
      .getByRole("button")
      .first()
      .focus();
    await page.keyboard.press("Shift+F10");
    await page.getByRole("menuitem", { name: text(`chat:asks.menu.${item}`) }).click();
  };

export default [
  { name: "bar", address: "/chat" },
  { name: "repeat", address: "/chat", steps: choose("repeat") },
  { name: "remove", address: "/chat", steps: choose("remove") },
] satisfies Picture[];
