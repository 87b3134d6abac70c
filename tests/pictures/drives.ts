import type { Page } from "@playwright/test";
import { lookAgain } from "../journey";
import type { Picture } from "../photograph";

type Steps = NonNullable<Picture["steps"]>;

const openItem = (page: Page, name: string) => page.getByRole("button", { name }).first().click();

/** The kitchen's folder, in which there is something of every kind. */
const openKitchen: Steps = async (page) => {
  await openItem(page, "Projects");
  await openItem(page, "Nasser kitchen");
  await page.getByRole("button", { name: "Budget Nasser.xlsx" }).first().waitFor();
};

const asTiles: Steps = async (page, text, service) => {
  await page.getByRole("button", { name: text("storage:view.tiles") }).click();
  await openKitchen(page, text, service);
};

const preview =
  (name: string): Steps =>
  async (page, text, service) => {
    await openKitchen(page, text, service);
    await openItem(page, name);
    await page.getByRole("dialog").waitFor();
  };

export default [
  { name: "all", address: "/storage" },
  { name: "folder", address: "/storage", steps: openKitchen },
  { name: "tiles", address: "/storage", steps: asTiles },
  { name: "picture", address: "/storage", steps: preview("Kitchen, morning.webp") },
  { name: "table", address: "/storage", steps: preview("Budget Nasser.xlsx") },
  { name: "notes", address: "/storage", steps: preview("Notes.md") },
  {
    name: "too-large",
    address: "/storage?q=laser",
    steps: async (page) => openItem(page, "Laser scan.e57"),
  },
  {
    name: "lapsed",
    address: "/storage",
    steps: async (page, text, { controls, samplePerson }) => {
      controls.setConnection(samplePerson.email, "google", "lapsed");
      await lookAgain(page);
      await page.getByText(text("storage:empty.reauthBody")).waitFor();
    },
  },
  {
    name: "unconnected",
    address: "/storage",
    steps: async (page, text, { controls, samplePerson }) => {
      controls.setConnection(samplePerson.email, "google", "absent");
      controls.setConnection(samplePerson.email, "outlook", "absent");
      await lookAgain(page);
      await page.getByText(text("storage:empty.notConnectedBody")).waitFor();
    },
  },
] satisfies Picture[];
