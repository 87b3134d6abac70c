import { existsSync } from "node:fs";
import { join } from "node:path";
import { expect, type Page } from "@playwright/test";
import type { QuickCapture } from "~/desktop/shared/contracts/quick-capture";
import { test } from "./desk";
import type { Preview } from "./preview";

declare global {
  var captures: QuickCapture[];
}

const ON_MAC = { ORVIK_PREVIEW_PLATFORM: "darwin" };
const SHORTCUT = "Alt+Space";

/** Has the main window's page take captures, as the client does, and file them, or begin to. */
function takeCaptures(page: Page, { isFiled = true } = {}) {
  return page.evaluate(async (filed) => {
    globalThis.captures = [];
    platform?.quickCapture.onSubmitted(async (capture) => {
      globalThis.captures.push(capture);
      if (!filed) await new Promise(() => {});
    });
    await platform?.quickCapture.ready();
  }, isFiled);
}

const receivedTexts = (page: Page) => page.evaluate(() => globalThis.captures.map(({ text }) => text));

/** Presses the shortcut and finds the page of the window that it opens. */
async function openCaptureWindow({ page, ask }: Preview): Promise<Page> {
  await ask("pressShortcut", { accelerator: SHORTCUT });
  const isOpen = async () => (await ask("windows")).windows.at(-1)?.isVisible;
  await expect.poll(isOpen).toBe(true);
  const found = page
    .context()
    .pages()
    .find((one) => new URL(one.url()).pathname === "/capture");
  if (!found) throw new Error("There is no capture window.");
  return found;
}

test("a thought is jotted down from anywhere, also while the main window is closed", async ({
  desk: { start },
}) => {
  const preview = await start({ ...ON_MAC, ORVIK_SERVE_BUILT_CLIENT: "1" });
  const { page, ask } = preview;
  await takeCaptures(page);
  const [main] = (await ask("windows")).windows;
  await ask("pressClose", { id: main?.id ?? 0 });
  const visible = async () => (await ask("windows")).windows.map(({ isVisible }) => isVisible);
  expect(await visible()).toEqual([false]);

  const capture = await openCaptureWindow(preview);
  const field = capture.getByRole("textbox", { name: "Quick capture" });
  await expect(field).toBeFocused();
  await field.press("Enter");
  expect(await visible()).toEqual([false, true]);
  await field.fill("  Call Anna  ");
  await field.press("Escape");
  await expect.poll(visible).toEqual([false, false]);

  await openCaptureWindow(preview);
  await expect(field).toHaveValue("  Call Anna  ");
  await field.press("Enter");
  await expect.poll(() => receivedTexts(page)).toEqual(["Call Anna"]);
  expect(await visible()).toEqual([false, false]);
  await expect(field).toHaveValue("");
});

test("a capture that no page has filed arrives again after a crash or a quit", async ({
  desk: { home, answers, start },
}) => {
  answers["/capture"] = (_request, response) =>
    response.setHeader("Content-Type", "text/html").end("<title>Capture</title>");
  const isSaved = () => existsSync(join(home, "data/quick-capture-pending.enc"));

  const first = await start(ON_MAC);
  const session = { token: `a.${btoa('{"sub":"ada"}')}.c`, refreshToken: "r" };
  await first.page.evaluate((signedIn) => platform?.auth.setSession(signedIn), session);
  await takeCaptures(first.page, { isFiled: false });
  const capture = await openCaptureWindow(first);
  await capture.evaluate(() => platform?.quickCapture.submit({ text: "before the crash" }));
  await expect.poll(() => receivedTexts(first.page)).toEqual(["before the crash"]);
  await expect.poll(isSaved).toBe(true);
  await first.crash();

  const second = await start(ON_MAC);
  await openCaptureWindow(second);
  const id = (await second.ask("windows")).windows.at(-1)?.id ?? 0;
  const submit = (text: string) =>
    second.ask("callAsPage", { id, channel: "quick-capture:submit", payload: { text } });
  await Promise.all([submit("before the quit"), second.quit(), submit("while quitting")]);

  const third = await start(ON_MAC);
  await takeCaptures(third.page);
  await expect
    .poll(() => receivedTexts(third.page))
    .toEqual(["before the crash", "before the quit", "while quitting"]);
  await expect.poll(isSaved).toBe(false);
});
