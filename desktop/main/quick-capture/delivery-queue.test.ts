/*
 * Runs the delivery queue together with its encrypted file against a fake Electron. Each test
 * starts with "ada" signed in, an empty queue, no file and a new main page that hasn't yet said it
 * takes captures. Tests then submit captures, let the page become ready or file them, and compare
 * what the page was sent with what is on disk. Writes happen in the background, so the disk is
 * read after they have finished.
 */
import { randomUUID } from "node:crypto";
import { existsSync, readFileSync, statSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { app, safeStorage, type WebContents } from "electron";
import { beforeEach, expect, test, vi } from "vitest";
import { clearSession, writeSession } from "~/desktop/main/auth/token-store";
import { finishFiles } from "~/desktop/main/files/quit-hold";
import { setIsQuitting } from "~/desktop/main/window/app-life";
import { createMainWindow, getMainWebContents, hasMainWindow } from "~/desktop/main/window/main-window";
import {
  deliverOrQueueCapture,
  discardPendingCaptures,
  forgetFiledCapture,
  markCaptureRendererReady,
  markCaptureRendererUnready,
  restorePendingCaptures,
} from "./delivery-queue";
import { takePersistedCaptures } from "./pending-store";

vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));

const DAY_MS = 86_400_000;
const pendingFile = join(app.getPath("userData"), "quick-capture-pending.enc");
/**
 * The clock stands still here, so queuedAt and the age limit can be compared to the millisecond;
 * timers stay real, as just Date is faked.
 */
const now = Date.now();

let page: WebContents;

/**
 * The middle part of the token carries the account; the rest is filler.
 */
const signIn = (sub: string) =>
  writeSession({
    token: `h.${Buffer.from(JSON.stringify({ sub })).toString("base64url")}.s`,
    refreshToken: "r",
  });
const capture = (text: string) => ({ id: randomUUID(), text });
const submit = (...texts: string[]) => {
  for (const text of texts) deliverOrQueueCapture(capture(text));
};
const received = (by = page) => vi.mocked(by.send).mock.calls.map(([, { text }]) => text);
/**
 * Plays the page that confirms everything it was sent; confirming an id twice does no harm, as the
 * queue merely filters it out.
 */
const fileReceived = (by = page) => {
  for (const [, { id }] of vi.mocked(by.send).mock.calls) forgetFiledCapture(id);
};

/**
 * Null means that there is no file, which differs from a file with an empty list.
 */
async function savedTexts() {
  await finishFiles();
  if (!existsSync(pendingFile)) return null;
  const record: { captures: { capture: { text: string } }[] } = JSON.parse(
    safeStorage.decryptString(readFileSync(pendingFile)),
  );
  return record.captures.map((pending) => pending.capture.text);
}

/**
 * Writes what an earlier run would have left, past the store's own serial queue; that works
 * because the setup has already waited for the deletion. Each key of ages is a text, each value
 * its age in milliseconds.
 */
function leaveFile({ version = 1, account = "ada", ages = { old: 1000 } as Record<string, number> } = {}) {
  const captures = Object.entries(ages).map(([text, age]) => ({
    capture: capture(text),
    queuedAt: now - age,
  }));
  writeFileSync(pendingFile, safeStorage.encryptString(JSON.stringify({ version, account, captures })));
}

beforeEach(async () => {
  setIsQuitting(false);
  vi.useFakeTimers({ now, toFake: ["Date"] });
  await signIn("ada");
  await discardPendingCaptures();
  // A new window brings a page without recorded sends or readiness from the test before.
  createMainWindow().destroy();
  page = createMainWindow().webContents;
});

test("captures stay on disk until a page has filed them, the newest eight in their order", async () => {
  // Nine captures exceed the limit of eight, so "1", the oldest, is dropped.
  submit("1", "2", "3", "4", "5", "6", "7", "8", "9");
  const waiting = ["2", "3", "4", "5", "6", "7", "8", "9"];
  expect(await savedTexts()).toEqual(waiting);
  expect(statSync(pendingFile).mode & 0o777).toBe(0o600);

  markCaptureRendererReady();
  expect(received()).toEqual(waiting);
  // Sending removes nothing: a capture leaves the file when its id is reported as filed.
  expect(await savedTexts()).toEqual(waiting);
  fileReceived();
  expect(await savedTexts()).toBeNull();
  submit("10");
  expect(received().at(-1)).toBe("10");
  expect(await savedTexts()).toEqual(["10"]);
});

test("a document that is being left gets nothing, also when it asks only then", () => {
  const leave = () => page.emit("did-start-navigation", { isMainFrame: true, isSameDocument: false });
  leave();
  markCaptureRendererReady();
  submit("a");
  expect(received()).toEqual([]);
  // Loading stopped without did-navigate, so the old document is still there and its readiness
  // counts after all.
  page.emit("did-stop-loading");
  expect(received()).toEqual(["a"]);
  fileReceived();

  leave();
  // Now a new document has taken over; it gets "b" once it has declared itself ready.
  page.emit("did-navigate");
  page.emit("did-stop-loading");
  submit("b");
  expect(received()).toEqual(["a"]);
  markCaptureRendererReady();
  expect(received()).toEqual(["a", "b"]);
  markCaptureRendererUnready();
  submit("c");
  expect(received()).toEqual(["a", "b"]);
});

test("without a main window a hidden one takes the capture, but none is made while the application quits", () => {
  createMainWindow().destroy();
  submit("a");
  const newPage = getMainWebContents();
  if (!newPage) throw new Error("there is no main window");
  markCaptureRendererReady();
  expect(received(newPage)).toEqual(["a"]);

  setIsQuitting(true);
  // The page is ready, yet "b" is held back, because a closing page might not file it.
  submit("b");
  expect(received(newPage)).toEqual(["a"]);
  createMainWindow().destroy();
  submit("c");
  expect(hasMainWindow()).toBe(false);
});

// The limit is inclusive: exactly one day old is kept, one millisecond more is not. An age of -1
// puts queuedAt after the present, and that is dropped too.
test.each([
  ["its own account", {}, ["old"]],
  ["another account", { account: "bob" }, []],
  ["another version", { version: 2 }, []],
  [
    "captures of all ages",
    { ages: { stale: DAY_MS + 1, dayOld: DAY_MS, fresh: 0, future: -1 } },
    ["dayOld", "fresh"],
  ],
])(
  "from a file with %s, what is restored comes before the captures of this run",
  async (_case, file, restored) => {
    leaveFile(file);
    // Not awaited, so "new" arrives while the file is being read. The read was enqueued first, so
    // saving "new" can't overwrite the old captures before they are read.
    const restoring = restorePendingCaptures();
    submit("new");
    await restoring;
    expect(await savedTexts()).toEqual([...restored, "new"]);
    markCaptureRendererReady();
    expect(received()).toEqual([...restored, "new"]);
  },
);

test("restored captures outlive another crash; an unusable file goes", async () => {
  leaveFile();
  // Read without handing the result to the queue, as if the run ended right there.
  expect(await takePersistedCaptures(now)).toHaveLength(1);
  expect(await savedTexts()).toEqual(["old"]);
  writeFileSync(pendingFile, "of another key");
  expect(await takePersistedCaptures(now)).toEqual([]);
  expect(await savedTexts()).toBeNull();
});

test("nothing stays of an account that leaves, also while its captures are being read", async () => {
  leaveFile();
  const restoring = restorePendingCaptures();
  submit("a");
  // The discard raises the generation before the read comes back, so the restored captures are
  // thrown away instead of being queued.
  await Promise.all([restoring, discardPendingCaptures()]);
  markCaptureRendererReady();
  expect(received()).toEqual([]);
  expect(await savedTexts()).toBeNull();
});

test("captures that belong to nobody are never written", async () => {
  await clearSession();
  submit("a");
  // Without an account the store deletes its file rather than writing one; the queue in memory
  // still delivers.
  expect(await savedTexts()).toBeNull();
  markCaptureRendererReady();
  expect(received()).toEqual(["a"]);
});
