/*
 * Lists pictures of the messenger: chats, filters, menus and lost connections. Those that need an
 * open chat start with openKitchen, and those about connections change them through the service's
 * controls. The latter don't reload: they wait for the text that tells of the change to appear on
 * the open page.
 */
import type { Page } from "@playwright/test";
import type { Picture } from "../photograph";

const openKitchen = async (page: Page) => {
  await page.getByRole("button", { name: "Nasser kitchen" }).first().click();
  // The message must be in the log before the picture is taken or a later step points at it.
  await page.getByRole("log").getByText("14 m²").waitFor();
};

export default [
  { name: "group", address: "/messenger", steps: openKitchen },
  { name: "list", address: "/messenger?muted=true" },
  { name: "search", address: "/messenger?q=oak" },
  {
    name: "menu",
    address: "/messenger",
    steps: async (page, text) => {
      await openKitchen(page);
      await page.getByRole("button", { name: text("messenger:chat.menu") }).click();
    },
  },
  {
    name: "forward",
    address: "/messenger",
    steps: async (page, text) => {
      await openKitchen(page);
      // The pointer is put on the message before its forward button is looked for.
      await page.getByRole("log").getByText("14 m²").hover();
      await page
        .getByRole("button", { name: text("messenger:actions.forward") })
        .last()
        .click();
      // The list to choose from counts as ready once it has a first option.
      await page.getByRole("option").first().waitFor();
    },
  },
  {
    name: "lapsed",
    address: "/messenger",
    steps: async (page, text, { controls, samplePerson }) => {
      controls.setConnection(samplePerson.email, "telegram", "lapsed");
      await page.getByText(text("messenger:lapsed.body")).waitFor();
    },
  },
  {
    name: "unconnected",
    address: "/messenger",
    steps: async (page, text, { controls, samplePerson }) => {
      controls.setConnection(samplePerson.email, "whatsapp", "absent");
      controls.setConnection(samplePerson.email, "telegram", "lapsed");
      await page.getByText(text("messenger:empty.reconnectBody")).waitFor();
    },
  },
] satisfies Picture[];
