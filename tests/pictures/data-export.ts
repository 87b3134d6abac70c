import { button } from "../journey";
import type { Picture } from "../photograph";

type Steps = NonNullable<Picture["steps"]>;

const address = "/chat?settings=security";

const ask: Steps = (page, text) => button(page, text("settings:dataExport.export")).click();

const askByPassword: Steps = async (page, text, service) => {
  await ask(page, text, service);
  await page.getByRole("alertdialog").locator("input").fill(service.samplePerson.password);
  await page.keyboard.press("Enter");
  await page.getByText(text("settings:dataExport.checkEmail")).waitFor();
};

const confirm: Steps = async (page, text, service) => {
  await askByPassword(page, text, service);
  await page.goto(service.controls.mails(service.samplePerson.email)[0]?.link ?? "");
  const begun = [text("settings:dataExport.building"), text("settings:dataExport.ready")];
  await page.getByText(new RegExp(`^(${begun.join("|")})$`)).waitFor();
};

const haveArchive: Steps = async (page, text, service) => {
  await confirm(page, text, service);
  service.controls.advanceClock(5);
  await page.getByRole("button", { name: text("settings:dataExport.delete") }).waitFor();
};

/** On a phone it stands below the edge. */
const showRow: Steps = (page, text) =>
  page.getByText(text("settings:dataExport.label")).evaluate((label) => label.scrollIntoView());

export default [
  { name: "idle", address, steps: showRow },
  { name: "password", address, steps: ask },
  {
    name: "code",
    address,
    steps: async (page, text, service) => {
      await ask(page, text, service);
      await button(page, text("settings:dataExport.stepUp.useCode")).click();
    },
  },
  {
    name: "mailed",
    address,
    steps: async (page, text, service) => {
      await askByPassword(page, text, service);
      await showRow(page, text, service);
    },
  },
  {
    name: "building",
    address,
    steps: async (page, text, service) => {
      await confirm(page, text, service);
      // What is read after this would say that it's ready.
      service.controls.fail({ path: "/v1/me/exports", times: 99, how: { kind: "refuse", status: 500 } });
    },
  },
  { name: "ready", address, steps: haveArchive },
  {
    name: "deleted",
    address,
    steps: async (page, text, service) => {
      await haveArchive(page, text, service);
      await button(page, text("settings:dataExport.delete")).click();
    },
  },
  {
    name: "failed",
    address,
    steps: async (page, _text, { controls }) => {
      controls.fail({ path: "/v1/me/exports", times: 9, how: { kind: "refuse", status: 500 } });
      await page.reload();
    },
  },
] satisfies Picture[];
