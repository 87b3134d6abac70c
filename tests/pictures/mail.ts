import type { Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import type { Picture } from "../photograph";

type Text = Parameters<NonNullable<Picture["steps"]>>[1];

const open = (subject: string) => async (page: Page) => {
  await page.getByRole("button", { name: subject }).click();
  await page.getByRole("heading", { name: subject }).waitFor();
};

type Steps = NonNullable<Picture["steps"]>;

/** A forward of the newsletter, with a few words above it. */
const forward: Steps = async (page, text) => {
  await open("The green is back")(page);
  await page.getByRole("button", { name: text("mail:reader.forward"), exact: true }).click();
  await page
    .getByRole("textbox", { name: text("mail:compose.toLabel"), exact: true })
    .fill("h.nasser@example.net");
  const body = page.getByRole("textbox", { name: text("mail:compose.bodyLabel") });
  await body.press("Control+Home");
  await page.keyboard.type("Dear Huda, this is the green I meant.");
};

/** Thirty files of a mail that goes on to somebody else. */
const forwardManyFiles: Steps = async (page, text, { controls, samplePerson }) => {
  const files = Array.from({ length: 30 }, (_, place) => `Nasser kitchen, drawing ${place + 1}.pdf`);
  controls.receiveMail(samplePerson.email, {
    from: cast.samir,
    subject: "All drawings",
    text: "Here.",
    files,
  });
  await open("All drawings")(page);
  await page.getByRole("button", { name: text("mail:reader.forward"), exact: true }).click();
};

const answer: Steps = async (page, text) => {
  await open("Quote 2231, Nasser kitchen")(page);
  await page.getByRole("button", { name: text("mail:reader.reply"), exact: true }).click();
  await page.getByRole("textbox", { name: text("mail:compose.bodyLabel") }).waitFor();
  await page.keyboard.type("Dear Samir,");
  await page.keyboard.press("Enter");
  await page.keyboard.press("Enter");
  await page.keyboard.type("The island is 92 cm, and it's a yes to the ");
  await page.keyboard.press("Control+b");
  await page.keyboard.type("smoked oak");
  await page.keyboard.press("Control+b");
  await page.keyboard.type(".");
  const files = ["Worktop drawing.pdf", "Edge detail.png"];
  await page
    .getByLabel(text("mail:compose.attach"))
    .and(page.locator("input"))
    .setInputFiles(
      files.map((name, place) => ({ name, mimeType: "", buffer: Buffer.alloc(4e5 * (place + 1)) })),
    );
};

const menuOf = async (page: Page, text: Text) =>
  page.getByRole("button", { name: text("followUps:menu.label") }).click();

/** Puts the open mail off until tomorrow, after which it has left. */
async function putOff(page: Page, text: Text) {
  await menuOf(page, text);
  await page.getByRole("menuitem", { name: text("followUps:menu.snooze") }).click();
  await page.getByRole("button", { name: text("followUps:presets.tomorrow") }).click();
  await page.getByRole("dialog").waitFor({ state: "detached" });
}

export default [
  { name: "inbox", address: "/mail", steps: open("Quote 2231, Nasser kitchen") },
  { name: "newsletter", address: "/mail", steps: open("The green is back") },
  { name: "forward", address: "/mail", steps: forward },
  { name: "answer", address: "/mail", steps: answer },
  { name: "many-files", address: "/mail", steps: forwardManyFiles },
  { name: "list", address: "/mail" },
  {
    name: "snooze",
    address: "/mail",
    async steps(page, text) {
      await open("Our offer and the oak samples")(page);
      await menuOf(page, text);
      await page.getByRole("menuitem", { name: text("followUps:menu.snooze") }).click();
    },
  },
  {
    name: "snoozed",
    address: "/mail",
    async steps(page, text) {
      for (const subject of ["GC-118, now with the island", "Permit 88-1204, Warehouse 14"]) {
        await open(subject)(page);
        await putOff(page, text);
      }
      await page.getByRole("button", { name: text("followUps:filter.snoozed") }).click();
      await open("GC-118, now with the island")(page);
    },
  },
  { name: "files", address: "/mail?tab=files" },
] satisfies Picture[];
