/*
 * Follows a thought from the capture window to where it ends up: filed with a notice, or waiting
 * as text in the main window's composer. Most tests run the built client against the sample
 * service and read the outcome from notices, the composer and the requests that the service
 * received. The last one serves bare pages instead and plays the client itself through
 * takeCaptures, to follow a pending capture through a crash and a quit.
 */
import { existsSync } from "node:fs";
import { join } from "node:path";
import { expect, type Page } from "@playwright/test";
import type { QuickCapture } from "~/desktop/shared/contracts/quick-capture";
import { say } from "~/service/chat/beats";
import { button, composer } from "../journey";
import { capture, onMac, openCaptureWindow } from "./capture-window";
import type { Preview } from "./preview";
import { builtClient, signIn, test } from "./served-desk";

declare global {
  // Lives in the page, not in the test, so a reload or a new start loses it until takeCaptures
  // runs again.
  var captures: QuickCapture[];
}

/** Has the main window's page take captures, as the client does, and file them, or begin to. */
function takeCaptures(page: Page, { isFiled = true } = {}) {
  return page.evaluate(async (filed) => {
    globalThis.captures = [];
    // The listener is in place before ready() is called, so that nothing handed over in answer to
    // it is missed.
    platform?.quickCapture.onSubmitted(async (capture) => {
      globalThis.captures.push(capture);
      // A promise that never settles leaves the capture begun but unfiled, which is the state a
      // crash has to preserve.
      if (!filed) await new Promise(() => {});
    });
    await platform?.quickCapture.ready();
  }, isFiled);
}

const receivedTexts = (page: Page) => page.evaluate(() => globalThis.captures.map(({ text }) => text));

const notices = async ({ ask }: Preview) =>
  (await ask("notifications")).map(({ title, body }) => `${title}: ${body}`);

test("a thought is jotted down from anywhere and filed, also while the main window is closed", async ({
  desk: { start },
  service,
}) => {
  const preview = await start({ ...onMac, ...builtClient });
  const { page, ask } = preview;
  await signIn(page, service.samplePerson);
  const [main] = (await ask("windows")).windows;
  await ask("pressClose", { id: main?.id ?? 0 });
  const visible = async () => (await ask("windows")).windows.map(({ isVisible }) => isVisible);
  // One entry that is not visible: closing hides the main window, and its page lives on to file
  // captures.
  expect(await visible()).toEqual([false]);

  const field = (await openCaptureWindow(preview)).getByRole("textbox", { name: "Quick capture" });
  await expect(field).toBeFocused();
  // Enter on an empty field submits nothing, so the capture window has to stay open.
  await field.press("Enter");
  expect(await visible()).toEqual([false, true]);
  await field.fill("  Call Anna  ");
  // Escape hides the window but keeps the draft, spaces included, as the next opening shows.
  await field.press("Escape");
  await expect.poll(visible).toEqual([false, false]);

  await openCaptureWindow(preview);
  await expect(field).toHaveValue("  Call Anna  ");
  await field.press("Enter");
  // The spaces around the text are gone once it is filed: "  Call Anna  " comes back as "Call
  // Anna".
  await expect.poll(() => notices(preview)).toEqual(["Quick capture: Task added: Call Anna"]);
  expect(await visible()).toEqual([false, false]);
  await expect(field).toHaveValue("");
});

test("what can't be filed waits in a new chat of one's own, also after a reload", async ({
  desk: { start },
  service,
}) => {
  const preview = await start({ ...onMac, ...builtClient });
  const { page } = preview;
  await signIn(page, service.samplePerson);
  // Starts from somebody else's circle, so that the move to a chat of one's own shows when
  // "circle=" leaves the address.
  await page.getByRole("button", { name: /^Account menu/ }).click();
  await page.getByRole("menuitemradio", { name: "Omar Farouk's circle" }).click();
  await expect(page).toHaveURL(/circle=/);

  await capture(preview, "Write to Samir that noon is fine");
  await expect(composer(page)).toHaveValue("Write to Samir that noon is fine");
  await expect(page).not.toHaveURL(/circle=/);
  // Makes the second capture fail at the service, whereas the first one waits because it needs an
  // approval.
  service.controls.fail({ path: "/v1/agent/runs", how: { kind: "refuse", status: 500 } });
  await capture(preview, "Buy oat milk");
  // The later text joins the waiting one after a blank line and does not replace it.
  const both = "Write to Samir that noon is fine\n\nBuy oat milk";
  await expect(composer(page)).toHaveValue(both);
  await expect
    .poll(() => notices(preview))
    .toEqual([
      "Quick capture: Needs your OK — opened in ORVIK",
      "Quick capture: Couldn't save that — it's waiting in ORVIK chat",
    ]);

  await page.reload();
  await expect(composer(page)).toHaveValue(both);
  const runRequests = service.controls.requests().filter(({ path }) => path.startsWith("/v1/agent/runs"));
  // Index 5 is the part after a run's id: "/v1/agent/runs" has none and gives undefined, while
  // "/v1/agent/runs/7/messages" gives "messages". The exact list also shows that the reload sent
  // neither text again, and the null circles that both went to the user's own space.
  expect(runRequests.map(({ path, status, circle }) => [path.split("/")[5], status, circle])).toEqual([
    [undefined, 201, null],
    ["messages", 200, null],
    ["approvals", 200, null],
    [undefined, 500, null],
  ]);
});

test("what is captured while signed out waits for the sign-in", async ({ desk: { start }, service }) => {
  const preview = await start({ ...onMac, ...builtClient });
  const { page } = preview;
  await expect(button(page, "Sign in")).toBeVisible();
  await capture(preview, "Call Anna");
  const notice = "Quick capture: Sign in to ORVIK to save that — your text is waiting";
  await expect.poll(() => notices(preview)).toEqual([notice]);
  await page.reload();
  // The second notice shows that the reloaded page was given the same capture again, so it was not
  // lost with the first document.
  await expect.poll(() => notices(preview)).toEqual([notice, notice]);
  await signIn(page, service.samplePerson);
  await expect(composer(page)).toHaveValue("Call Anna");
});

test("a capture is filed once, also when the page is reloaded meanwhile", async ({
  desk: { start },
  service,
}) => {
  const { assistant, requests } = service.controls;
  const preview = await start({ ...onMac, ...builtClient });
  await signIn(preview.page, service.samplePerson);
  assistant.plan(say("Filed the first time."));
  // Held back so that the reload falls while the first request is still unanswered.
  assistant.hold();
  await capture(preview, "Call Anna");
  const begun = () => requests().filter(({ path }) => path === "/v1/agent/runs").length;
  await expect.poll(begun).toBe(1);
  await preview.page.reload();
  // The reloaded page asks a second time, yet a single notice may follow once the assistant is let
  // go.
  await expect.poll(begun).toBe(2);
  assistant.letGo();
  await expect.poll(() => notices(preview)).toEqual(["Quick capture: Filed the first time."]);
});

test("a capture that no page has filed arrives again after a crash or a quit", async ({
  desk: { home, answers, start },
}) => {
  answers["/capture"] = (_request, response) =>
    response.setHeader("Content-Type", "text/html").end("<title>Capture</title>");
  const isSaved = () => existsSync(join(home, "data/quick-capture-pending.enc"));

  const first = await start(onMac);
  // The middle part is base64 of a small JSON object, which gives the token the three-part shape
  // of a JWT.
  const session = { token: `a.${btoa('{"sub":"ada"}')}.c`, refreshToken: "r" };
  await first.page.evaluate((signedIn) => platform?.auth.setSession(signedIn), session);
  await takeCaptures(first.page, { isFiled: false });
  const capture = await openCaptureWindow(first);
  await capture.evaluate(() => platform?.quickCapture.submit({ text: "before the crash" }));
  await expect.poll(() => receivedTexts(first.page)).toEqual(["before the crash"]);
  // The crash must wait for the file, or there would be nothing on disk to bring back.
  await expect.poll(isSaved).toBe(true);
  await first.crash();

  const second = await start(onMac);
  await openCaptureWindow(second);
  const id = (await second.ask("windows")).windows.at(-1)?.id ?? 0;
  // Submits by window id and channel, through the preview and not through the page.
  const submit = (text: string) =>
    second.ask("callAsPage", { id, channel: "quick-capture:submit", payload: { text } });
  // Nothing is awaited in between, so the last text is sent when the quit has already been asked
  // for.
  await Promise.all([submit("before the quit"), second.quit(), submit("while quitting")]);

  const third = await start(onMac);
  await takeCaptures(third.page);
  // Captures of two earlier runs arrive in the order they were made, and the file goes once they
  // are filed.
  await expect
    .poll(() => receivedTexts(third.page))
    .toEqual(["before the crash", "before the quit", "while quitting"]);
  await expect.poll(isSaved).toBe(false);
});
