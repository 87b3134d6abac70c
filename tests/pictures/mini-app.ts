/*
 * Lists pictures of the app as it appears inside the Telegram page that the service offers. The
 * steps work on two levels: theme and settings buttons belong to the outer page, while tabs, chat
 * and dialog are in its iframe and are reached through frameLocator. Each set of steps begins with
 * inTelegram, directly or through onTab, so that size and theme are settled before anything else
 * is pressed.
 */
import type { KeyIn } from "~/client/i18n/catalogue";
import { say } from "~/service/chat/beats";
import { servicePages } from "~/service/core/protocol";
import { cast } from "~/service/sample/cast";
import type { Picture } from "../photograph";

type Steps = NonNullable<Picture["steps"]>;

/** Telegram is as light or dark as the picture, and as narrow as a small phone where there is no room beside it. */
const inTelegram: Steps = async (page) => {
  const { width = 0, height = 0 } = page.viewportSize() ?? {};
  // A viewport 390 wide becomes 360 with its height kept, while one of 400 or more stays as it is.
  if (width < 400) await page.setViewportSize({ width: 360, height });
  // Looks for the quoted word in the stored text without parsing it. If nothing is stored the
  // result is undefined, and the theme button isn't pressed.
  const isLight = await page.evaluate(() => localStorage.getItem("orvik-ui")?.includes('"light"'));
  if (isLight) await page.getByRole("button", { name: "Other theme" }).click();
};

const onTab =
  (tab: KeyIn<"miniApp">): Steps =>
  async (page, text, service) => {
    await inTelegram(page, text, service);
    await page
      .frameLocator("iframe")
      .getByRole("link", { name: text(`miniApp:${tab}`) })
      .click();
  };

const chat: Steps = async (page, text, service) => {
  await onTab("tabs.chat")(page, text, service);
  const app = page.frameLocator("iframe");
  // Pace and answer are laid down before the question is sent, so that the reply is the planned
  // one.
  service.controls.assistant.setPace(0);
  service.controls.assistant.plan(
    say(
      "**Al Noor Joinery** is the only one, with eight days to spare. Teak & Co. is cheaper, but four days late.",
    ),
  );
  await app.getByRole("textbox").fill("Which kitchen quote is fitted by 20 November?");
  await app.getByRole("textbox").press("Enter");
  // These words are in the planned answer but not in the question, so finding them means that the
  // reply has arrived.
  await app.getByText("eight days to spare").waitFor();
};

const appearance: Steps = async (page, text, service) => {
  await inTelegram(page, text, service);
  await page.getByRole("button", { name: "Settings" }).click();
  await page.frameLocator("iframe").getByRole("dialog").waitFor();
};

const address = servicePages.telegram;

export default [
  { name: "needs-you", address, steps: inTelegram },
  { name: "today", address, steps: onTab("tabs.today") },
  { name: "tasks", address, steps: onTab("tabs.tasks") },
  { name: "chat", address, steps: chat },
  { name: "failure", address: `${address}?as=${cast.dalia.id}`, steps: inTelegram },
  // Telegram speaks Arabic to him.
  { name: "not-linked", address: `${address}?as=${cast.khalid.id}`, steps: inTelegram },
  { name: "appearance", address, steps: appearance },
] satisfies Picture[];
