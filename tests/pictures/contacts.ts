import type { Page } from "@playwright/test";
import type { TextKey } from "~/client/i18n/catalogue";
import { cast, type Person } from "~/service/sample/cast";
import { button, enterAs } from "../journey";
import type { Picture } from "../photograph";
import type { TestService } from "../service";

type Text = (key: TextKey) => string;

/** Opens somebody's card as a user does in the chat. */
async function openCard(page: Page, text: Text, { controls }: TestService, { name }: Person) {
  controls.assistant.setPace(0);
  const field = page.getByRole("textbox");
  await field.pressSequentially(`@${name.split(" ")[0]}`);
  await page.getByRole("option", { name }).waitFor();
  await page.keyboard.press("Enter");
  await page.keyboard.press("Enter");
  await page.getByRole("log").getByRole("button", { name }).click();
  await page.getByText(text("memory:contacts.birthday.label")).waitFor();
}

const settings = "/chat?settings=notifications";

async function openImport(page: Page, text: Text, source: "google" | "vcard") {
  await button(page, text("memory:contacts.import.title")).click();
  const name = text(`memory:contacts.import.sources.${source}`);
  const row = page.getByRole("dialog").getByRole("listitem").filter({ hasText: name });
  await row.waitFor();
  return row;
}

export default [
  {
    name: "card",
    address: "/chat",
    steps: (page, text, service) => openCard(page, text, service, cast.omar),
  },
  {
    name: "card-end",
    address: "/chat",
    async steps(page, text, service) {
      await openCard(page, text, service, cast.omar);
      await page.getByLabel(text("memory:contacts.factLabel")).scrollIntoViewIfNeeded();
      await page
        .getByRole("button", { name: text("memory:contacts.factRemove") })
        .nth(1)
        .focus();
    },
  },
  {
    name: "card-wrong",
    address: "/chat",
    async steps(page, text, service) {
      await openCard(page, text, service, cast.huda);
      await page.getByLabel(text("memory:contacts.nameLabel"), { exact: true }).fill("");
      await button(page, text("memory:contacts.identityAdd")).click();
      await page.getByLabel(text("memory:contacts.birthday.year"), { exact: true }).fill("1881");
      await button(page, text("memory:editor.save")).click();
      await page.getByRole("alert").first().waitFor();
    },
  },
  {
    name: "card-read",
    address: "/chat",
    person: cast.lina,
    async steps(page, text, service) {
      const headers = { Authorization: `Bearer ${await enterAs(page, service, cast.lina)}` };
      const [{ id }] = await (await page.request.get(`${service.url}/v1/circles`, { headers })).json();
      await page.goto(`/chat?circle=${id}`);
      await openCard(page, text, service, cast.rita);
    },
  },
  {
    name: "vips",
    address: settings,
    steps: (page, text) =>
      page.getByText(text("memory:contacts.vip.explainer")).evaluate((line) => line.scrollIntoView()),
  },
  {
    name: "add-vip",
    address: settings,
    async steps(page, text) {
      await button(page, text("memory:contacts.vip.add")).click();
      await page.getByRole("dialog").last().getByRole("listitem").first().waitFor();
    },
  },
  { name: "import", address: "/memory", steps: (page, text) => openImport(page, text, "google") },
  {
    name: "import-preview",
    address: "/memory",
    async steps(page, text) {
      await (await openImport(page, text, "google")).getByRole("button").click();
      await page.getByRole("checkbox").first().waitFor();
    },
  },
  {
    name: "import-failed",
    address: "/memory",
    async steps(page, text) {
      await openImport(page, text, "vcard");
      const empty = { name: "empty.vcf", mimeType: "text/vcard", buffer: Buffer.from("") };
      await page.locator("input[type=file]").setInputFiles(empty);
      await page.getByRole("alert").waitFor();
    },
  },
] satisfies Picture[];
