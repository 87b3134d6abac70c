/*
 * Tests the window from outside and from the page within it: its headers, the calls it may make,
 * where it opens, and how it comes back after closing, minimizing or a crash. ask reads and
 * changes the state of the application, while platform is the bridge that the page itself sees.
 * Starts within one test share the home folder, so an earlier start, or a file written beforehand,
 * decides how the next one opens.
 */
import { readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { expect } from "@playwright/test";
import { test } from "./desk";

const builtClient = { ORVIK_SERVE_BUILT_CLIENT: "1" };

test("the window shows the built client, guarded by its headers, and speaks to the application", async ({
  desk: { home, start },
}) => {
  const { page, ask } = await start(builtClient);
  // The page is already loaded when start returns; loading it again yields a response whose
  // headers can be read.
  const document = await page.reload();
  expect(await document?.allHeaders()).toMatchObject({
    "cross-origin-opener-policy": "same-origin",
    "cross-origin-embedder-policy": "credentialless",
    "cross-origin-resource-policy": "same-origin",
    "content-security-policy": expect.stringContaining("frame-ancestors 'none';"),
    "referrer-policy": "no-referrer",
  });
  expect(await page.evaluate(() => platform?.ping({ ts: 5 }))).toEqual({ pong: true, ts: 5 });

  // Hiding belongs to the quick-capture window. Called from this one it must be refused, and the
  // log is searched for that refusal below.
  const wrongWindow = page.evaluate(() => platform?.quickCapture.hide());
  await expect(wrongWindow).rejects.toThrow("quick-capture:hide is not available to this window");

  // The bridge script sends nothing malformed; a page that got round it is refused by the main process.
  const { windows } = await ask("windows");
  const id = windows[0]?.id ?? 0;
  // The ping above shows that a number is accepted here; the text "5" must be refused and not
  // converted.
  await expect(ask("callAsPage", { id, channel: "app:ping", payload: { ts: "5" } })).rejects.toThrow(
    "expected number",
  );
  // Telling brings no answer back, so the refusal shows in two other places: the window isn't
  // minimized, and the log names the channel.
  await ask("tellAsPage", { id, channel: "window:minimize", payload: null });
  expect(await ask("windows")).toMatchObject({ windows: [{ isMinimized: false }] });
  const log = readFileSync(join(home, "data/logs/main.log"), "utf8");
  expect(log).toContain("malformed request on channel window:minimize");
  expect(log).toContain("ipc call refused for this window");
});

test("embedded frames get no platform", async ({ desk: { answers, start } }) => {
  answers["/embedded"] = (_request, response) => {
    response.setHeader("Content-Type", "text/html").end("<title>Embedded</title>");
  };
  const { page } = await start();
  // One frame is loaded from the page's own address and the other has its content inline, so
  // neither a shared origin nor inline content may bring the bridge along.
  await page.setContent('<iframe src="/embedded"></iframe><iframe srcdoc="<p>Mail</p>"></iframe>');
  // The list begins with the main frame, which is left out. Expecting two others keeps the loop
  // below from passing over an empty list.
  const [, ...embedded] = page.frames();
  expect(embedded).toHaveLength(2);
  for (const frame of embedded) expect(await frame.evaluate(() => "platform" in window)).toBe(false);
});

test("a second launch brings the first one's window back and ends", async ({ desk: { start } }) => {
  const { ask, launchAgain } = await start();
  const { windows } = await ask("windows");
  await ask("minimize", { id: windows[0]?.id ?? 0 });

  // The second launch must end by itself with exit code 0, leaving the first one to show its
  // window.
  expect(await launchAgain()).toBe(0);
  await expect
    .poll(async () => (await ask("windows")).windows)
    .toMatchObject([{ isMinimized: false, isFocused: true }]);
});

test("on macOS the close button hides the window and the dock brings it back", async ({
  desk: { start },
}) => {
  const { page, ask } = await start({ ORVIK_PREVIEW_PLATFORM: "darwin" });
  const { windows } = await ask("windows");
  await page.evaluate(() => platform?.window.close());
  // The id stays the same throughout: the window is hidden and shown again, not replaced by a new
  // one.
  await expect
    .poll(() => ask("windows"))
    .toMatchObject({ windows: [{ id: windows[0]?.id, isVisible: false }] });
  await ask("clickDock");
  expect(await ask("windows")).toMatchObject({
    windows: [{ id: windows[0]?.id, isVisible: true, isFocused: true }],
  });
});

test("the window opens where it was left, and in the middle when its record is unreadable", async ({
  desk: { home, start },
}) => {
  // Each value differs from the default bounds at the end of the test, so a restored window can't
  // be mistaken for a default one.
  const left = { x: 40, y: 60, width: 1010, height: 710 };
  const first = await start();
  const { windows } = await first.ask("windows");
  await first.ask("moveWindow", { id: windows[0]?.id ?? 0, ...left });
  await first.quit();

  const second = await start();
  expect(await second.ask("windows")).toMatchObject({ windows: [{ bounds: left }] });
  // The page is as large as the window's bounds, so no system frame takes anything from it.
  expect(await second.page.evaluate(() => [innerWidth, innerHeight])).toEqual([left.width, left.height]);
  await second.quit();

  // The text breaks off after the colon and is no valid JSON, so the third start has to fall back
  // to its default bounds.
  writeFileSync(join(home, "data/window-state.json"), '{ "bounds":');
  const third = await start();
  expect(await third.ask("windows")).toMatchObject({
    windows: [{ bounds: { x: 200, y: 100, width: 1200, height: 800 } }],
  });
});

test("the window opens also where nothing can be stored", async ({ desk: { home, start } }) => {
  // With a plain file where the folder would be, every write beneath it fails, whatever rights the
  // test runs with.
  writeFileSync(join(home, "data"), "a file in the folder's place");
  const { page, ask } = await start(builtClient);
  await expect(page.getByRole("button", { name: "Sign in", exact: true })).toBeVisible();
  expect(await ask("windows")).toMatchObject({ windows: [{ isVisible: true }] });
});

test("a crashed page comes back three times, then waits for its user", async ({ desk: { start } }) => {
  const { ask, currentPage } = await start();
  const window = async () => (await ask("windows")).windows[0];

  async function crash() {
    const page = await currentPage();
    // The wait is set up before the command that causes the crash, or the event could be missed.
    const crashed = page.waitForEvent("crash");
    const protocol = await page.context().newCDPSession(page);
    protocol.send("Page.crash").catch(() => {}); // The page can't answer.
    await crashed;
  }

  for (let times = 0; times < 3; times++) {
    // A page that has come back has another targetId than the crashed one.
    const before = (await window())?.targetId;
    await crash();
    await expect.poll(async () => (await window())?.targetId).not.toBe(before);
  }
  // The fourth crash is one too many: the window stays crashed until its user returns to it.
  await crash();
  await expect.poll(async () => (await window())?.isCrashed).toBe(true);

  // Fetching the window from the dock stands for that return, and it brings the page back.
  await ask("minimize", { id: (await window())?.id ?? 0 });
  await ask("clickDock");
  await currentPage();
  expect((await window())?.isCrashed).toBe(false);
});

test("a page keeps to its own address, without windows or devices", async ({ desk: { start } }) => {
  const { page, ask } = await start();
  const home = page.url();
  // Setting the content keeps the page's address, so the links are followed from the application's
  // own page.
  await page.setContent(`
    <a href="https://example.com/link">Link</a>
    <a href="https://example.com/new" target="_blank">New window</a>
    <a href="mailto:someone@example.com">Mail</a>
    <a href="http://10.0.0.1/">Private</a>`);
  for (const name of ["Link", "New window", "Mail", "Private"]) {
    await page.getByRole("link", { name }).click({ noWaitAfter: true });
  }
  expect(await page.evaluate(() => window.open("https://example.com/script"))).toBeNull();
  await expect
    .poll(() => ask("openedOutside"))
    .toEqual([
      "https://example.com/link",
      "https://example.com/new",
      "mailto:someone@example.com",
      "https://example.com/script",
    ]);
  expect(page.url()).toBe(home);
  await expect.poll(() => page.context().pages().length).toBe(1);

  const openDevice = (device: "audio" | "video") =>
    page.evaluate(
      (kind) =>
        navigator.mediaDevices.getUserMedia({ [kind]: true }).then(
          () => "open",
          (error: Error) => error.name,
        ),
      device,
    );
  // One grant covers one opening of the microphone. Without it the microphone is refused; the
  // camera is refused even after it and doesn't use it up; and the second opening of the
  // microphone is refused again.
  expect(await openDevice("audio")).toBe("NotAllowedError");
  expect(await page.evaluate(() => platform?.system.requestMicPermission())).toEqual({ granted: true });
  expect(await openDevice("video")).toBe("NotAllowedError");
  expect(await openDevice("audio")).toBe("open");
  expect(await openDevice("audio")).toBe("NotAllowedError");
});
