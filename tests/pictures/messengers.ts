import type { Page } from "@playwright/test";
import type { Picture } from "../photograph";

const open = (chat: string) => async (page: Page) => {
  await page.getByRole("button", { name: chat }).first().click();
  await page.getByRole("heading", { name: chat }).waitFor();
};

export default [
  { name: "chat", address: "/messenger", steps: open("Lina Saab") },
  { name: "list", address: "/messenger" },
] satisfies Picture[];
