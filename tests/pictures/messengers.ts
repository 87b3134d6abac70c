import type { Page } from "@playwright/test";
import type { Picture } from "../photograph";

const open = (chat: string) => async (page: Page) => {
  await page.getByRole("button", { name: chat }).first().click();
  await page.getByRole("heading", { name: chat }).waitFor();
};

export default [
  { name: "group", address: "/messenger", steps: open("Nasser kitchen") },
  { name: "list", address: "/messenger" },
  {
    name: "lapsed",
    address: "/messenger",
    steps: async (page, text, { controls, samplePerson }) => {
      controls.setConnection(samplePerson.email, "telegram", "lapsed");
      await page.getByText(text("messenger:lapsed.body")).waitFor();
    },
  },
  {
    name: "connect",
    address: "/messenger",
    steps: async (page, text, { controls, samplePerson }) => {
      controls.setConnection(samplePerson.email, "whatsapp", "absent");
      controls.setConnection(samplePerson.email, "telegram", "absent");
      await page.getByText(text("messenger:empty.notConnectedTitle")).waitFor();
    },
  },
] satisfies Picture[];
