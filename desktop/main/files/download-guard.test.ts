/*
 * Plays the runtime's part in a download: fake items are announced to the installed guard, and the
 * tests watch which path each one gets, whether it is refused and what the waiting export is told.
 * The guard is installed once, and its waiters and reserved paths live in module state. A test
 * therefore has to use up the waiters it creates, or the next export of the same address fails at
 * once. Files are really written, in the fake application's downloads folder.
 */
import { EventEmitter } from "node:events";
import { existsSync, rmSync, writeFileSync } from "node:fs";
import { basename } from "node:path";
import { app, session } from "electron";
import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { awaitGuardedDownload, installDownloadGuard } from "./download-guard";
import { downloadsFolder, savedDownloadPath } from "./local-files";

vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));

const ADDRESS = "https://api.test/v1/me/exports/1/download";
const archive = { contentType: "application/zip", startTimeoutMs: 1000, interruptedTimeoutMs: 2000 };

/** A download as the runtime announces it. */
function announce({ name = "export.zip", type = "application/zip", address = ADDRESS } = {}) {
  const item = Object.assign(new EventEmitter(), {
    // The first entry is the address that was asked for, and the guard finds the waiter by it; the
    // redirect's target plays no part.
    getURLChain: () => [address, "https://files.test/signed"],
    getFilename: () => name,
    getMimeType: () => type,
    setSavePath: vi.fn(),
    cancel: vi.fn(() => item.emit("done", {}, "cancelled")),
  });
  const preventDefault = vi.fn();
  session.defaultSession.emit("will-download", { preventDefault }, item);
  // The listener has run to its end by now, because emit is synchronous. A download refused before
  // it got a path leaves an empty string here.
  const path: string = item.setSavePath.mock.lastCall?.[0] ?? "";
  return { item, path, isRefused: preventDefault.mock.calls.length > 0 };
}

/** The headers that a request leaves with. */
function headersSent(url: string) {
  // The hook is the last argument of its registration, after the URL filter.
  const send = vi.mocked(session.defaultSession.webRequest.onBeforeSendHeaders).mock.lastCall?.at(-1);
  const requestHeaders = { authorization: "Bearer secret", Accept: "*/*" };
  const proceed = vi.fn();
  Reflect.apply(send ?? proceed, undefined, [{ url, requestHeaders }, proceed]);
  // An answer without headers means that the request leaves unchanged, so the original ones count.
  return proceed.mock.lastCall?.[0].requestHeaders ?? requestHeaders;
}

const awaitArchive = () => awaitGuardedDownload(ADDRESS, archive, () => {});

beforeAll(() => {
  // Has to come before the installation, which reads it once to work out the page server's origin.
  Object.assign(app, { isPackaged: false });
  installDownloadGuard();
});
// Just the time-outs are faked: marking, remembering and removing files still take real time.
beforeEach(() => vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] }));
afterEach(() => {
  vi.useRealTimers();
  rmSync(downloadsFolder(), { recursive: true, force: true });
});

test("downloads of one name run side by side and become files of this run", async () => {
  const result = awaitArchive();
  // The first takes the waiter by its address; the second has none and is saved all the same.
  // "Export.zip" becomes number 2 although no file exists yet, since the first path is reserved
  // and case doesn't count.
  const [first, second] = [announce(), announce({ name: "Export.zip", address: "blob:1" })];
  expect([first, second].map(({ path }) => basename(path))).toEqual(["export.zip", "Export (2).zip"]);
  for (const { item, path } of [first, second]) {
    writeFileSync(path, "zip");
    item.emit("done", {}, "completed");
  }
  expect(await result).toEqual({ status: "completed", path: first.path });
  // No waiter tells when the second is done, so its path is asked for until it has been
  // remembered.
  await vi.waitFor(async () => expect(await savedDownloadPath(second.path)).toBe(second.path));
});

test("an answer of another type, a launcher and a cancelled download are no export", async () => {
  const refused = awaitArchive();
  expect(announce({ type: "application/json" }).isRefused).toBe(true);
  expect(await refused).toEqual({ status: "failed", path: null });

  // Refused without any waiter: the launcher check applies to each download and ignores case.
  expect(announce({ name: "setup.EXE", address: "blob:1" }).isRefused).toBe(true);

  const cancelled = awaitArchive();
  announce().item.cancel();
  expect(await cancelled).toEqual({ status: "cancelled", path: null });
});

test("a second export of one address fails at once, and only until the first has started", async () => {
  const start = vi.fn();
  const first = awaitArchive();
  // The first is still waiting under this address, so this one gets its answer without being
  // started.
  expect(await awaitGuardedDownload(ADDRESS, archive, start)).toEqual({ status: "failed", path: null });
  expect(start).not.toHaveBeenCalled();

  // The announcement takes the first waiter out of the map, which frees the address for the next
  // export.
  const { item } = announce();
  awaitGuardedDownload(ADDRESS, archive, start);
  expect(start).toHaveBeenCalled();
  // Uses up the second waiter, which would otherwise stay in the map and block this address in the
  // next test.
  announce();
  item.cancel();
  expect(await first).toEqual({ status: "cancelled", path: null });
});

test("an export that never starts, or stays interrupted, fails", async () => {
  const silent = awaitArchive();
  // Reaching the start time-out also removes the waiter, so the same address can be awaited again
  // below.
  vi.advanceTimersByTime(1000);
  expect(await silent).toEqual({ status: "failed", path: null });

  const stuck = awaitArchive();
  const { item, path } = announce();
  writeFileSync(path, "half");
  item.emit("updated", {}, "interrupted");
  // Progress after 1500 of the 2000 ms stops the timer, and the next interruption starts a new
  // one. After another 1500 ms, 3000 in all, nothing is cancelled; the last 500 complete the
  // second span.
  vi.advanceTimersByTime(1500);
  item.emit("updated", {}, "progressing");
  item.emit("updated", {}, "interrupted");
  vi.advanceTimersByTime(1500);
  expect(item.cancel).not.toHaveBeenCalled();
  vi.advanceTimersByTime(500);
  expect(item.cancel).toHaveBeenCalled();
  // The guard settles before it cancels, so the "cancelled" that follows can't replace this
  // result.
  expect(await stuck).toEqual({ status: "failed", path: null });
  // The half file is removed after the result is out, hence the polling.
  await vi.waitFor(() => expect(existsSync(path)).toBe(false));
});

// Whole origins are compared: the same host on port 4101 instead of 4100 loses the credential.
// Other headers stay in each case.
test.each([
  ["the API", "http://api.localhost:4100/v1/me", true],
  ["the page server of a development run", "http://localhost:3000/v1/me", true],
  ["where a download leads", "https://files.test/signed", false],
  ["another port of the API's host", "http://api.localhost:4101/v1/me", false],
])("the credential and %s", (_host, url, isSent) => {
  expect(headersSent(url)).toEqual({ ...(isSent && { authorization: "Bearer secret" }), Accept: "*/*" });
});
