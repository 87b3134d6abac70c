/*
 * Drives the updater through events on a fake autoUpdater and reads back its status, its log lines
 * and the application's quitting flag. Each test calls startUpdater for fresh modules, then emits
 * what electron-updater would report. The fake itself survives from test to test, so its calls and
 * listeners are cleared before each one.
 */
import { EventEmitter } from "node:events";
import { autoUpdater } from "electron-updater";
import { beforeEach, expect, test, vi } from "vitest";

vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));
vi.mock("electron-updater", () => ({
  autoUpdater: Object.assign(new EventEmitter(), {
    setFeedURL: vi.fn(),
    checkForUpdates: vi.fn(async () => null),
    quitAndInstall: vi.fn(),
  }),
}));

const writeLog = vi.fn();
/**
 * Reflect.apply gets around the typed signature of emit, so tests can send partial details.
 */
const emit = (event: string, details: object) =>
  Reflect.apply(autoUpdater.emit, autoUpdater, [event, details]);

/** The modules as a start of the application finds them. */
async function startUpdater() {
  // The updater, the log and the quitting flag keep state in their modules. Resetting first makes
  // the imports below load new copies, which share one log module, so the writer set here also
  // receives the updater's lines.
  vi.resetModules();
  const { setLogWriter } = await import("~/desktop/main/observability/log");
  setLogWriter(writeLog);
  const { getIsQuitting } = await import("~/desktop/main/window/app-life");
  const updater = await import("./updater");
  updater.initAutoUpdater();
  return { ...updater, getIsQuitting };
}

beforeEach(() => {
  vi.unstubAllEnvs();
  vi.clearAllMocks();
  // Without this, updaters started by earlier tests would still react to the events.
  autoUpdater.removeAllListeners();
});

test("a downloaded update stays installable whatever later checks report", async () => {
  const { checkForUpdates, getUpdaterStatus, installUpdate } = await startUpdater();
  // Progress before any update is announced has no version to belong to and leaves the status
  // idle.
  emit("download-progress", { percent: 1 });
  expect(getUpdaterStatus()).toEqual({ state: "idle" });
  emit("update-available", { version: "2.0.0" });
  emit("download-progress", { percent: 100.4 });
  expect(getUpdaterStatus()).toEqual({ state: "downloading", version: "2.0.0", percent: 100 });
  // Nothing has been downloaded yet, so the request must not reach quitAndInstall.
  installUpdate();
  expect(autoUpdater.quitAndInstall).not.toHaveBeenCalled();

  emit("update-downloaded", { version: "2.0.0" });
  // None of these may replace the ready state, or the user could no longer install what is already
  // downloaded.
  for (const event of ["checking-for-update", "update-not-available", "error"]) {
    emit(event, new Error("offline"));
    expect(getUpdaterStatus()).toEqual({ state: "ready", version: "2.0.0" });
  }
  checkForUpdates();
  expect(autoUpdater.checkForUpdates).not.toHaveBeenCalled();
  installUpdate();
  expect(autoUpdater.quitAndInstall).toHaveBeenCalled();
});

test.each([
  ["https://updates.example/orvik", "idle"],
  ["http://updates.example/orvik", "error"],
  ["http://192.168.1.20/orvik", "error"],
  ["http://localhost:8080/orvik", "idle"],
  ["http://127.0.0.1:8080/orvik", "idle"],
])("with the feed %s the updater starts as %s", async (feed, state) => {
  vi.stubEnv("VITE_UPDATE_FEED_URL", feed);
  const { getUpdaterStatus } = await startUpdater();
  expect(getUpdaterStatus().state).toBe(state);
  expect(autoUpdater.setFeedURL).toHaveBeenCalledTimes(state === "idle" ? 1 : 0);
});

test("a failed check is reported once", async () => {
  const { checkForUpdates, getUpdaterStatus } = await startUpdater();
  // One failure arrives twice, as an "error" event and as a rejected promise, yet only one warning
  // may be logged.
  vi.mocked(autoUpdater.checkForUpdates).mockImplementation(async () => {
    const error = new Error("offline");
    emit("error", error);
    throw error;
  });
  checkForUpdates();
  await vi.waitFor(() => expect(getUpdaterStatus()).toEqual({ state: "error", code: "failed" }));
  const fields = { name: "Error", message: "offline" };
  expect(writeLog.mock.calls.filter(([level]) => level === "warn")).toEqual([
    ["warn", "updater failed", fields],
  ]);
});

test("an installation that fails leaves an application that lives on", async () => {
  const { getIsQuitting, installUpdate } = await startUpdater();
  emit("update-downloaded", { version: "2.0.0" });
  installUpdate();
  expect(getIsQuitting()).toBe(true);
  // The flag went up when installation began. It must fall again on failure, or the application
  // would go on running while taking itself to be quitting.
  emit("error", new Error("no rights"));
  expect(getIsQuitting()).toBe(false);
  // The update is still ready after the failure, so a second attempt reaches quitAndInstall again.
  installUpdate();
  expect(autoUpdater.quitAndInstall).toHaveBeenCalledTimes(2);
});
