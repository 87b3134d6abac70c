import type { Page } from "@playwright/test";
import type { Picture } from "../photograph";

const open = (subject: string) => async (page: Page) => {
  await page.getByRole("button", { name: subject }).click();
  await page.getByRole("heading", { name: subject }).waitFor();
};

export default [
  { name: "inbox", address: "/mail", steps: open("Quote 2231, Nasser kitchen") },
  { name: "newsletter", address: "/mail", steps: open("The green is back") },
  { name: "list", address: "/mail" },
  { name: "files", address: "/mail?tab=files" },
] satisfies Picture[];
