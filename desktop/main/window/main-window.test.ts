/*
 * Tests the main window against a fake Electron: where it opens, when its state reaches the disk,
 * what a close does and how a crashed page returns. Timers are faked and the state file is removed
 * before each test. The window variable is shared so that the cleanup can destroy it;
 * createMainWindow hands back a live window instead of making another, so one left over would
 * carry into the next test.
 */
import { readFileSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { app, type BrowserWindow } from "electron";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { setTrayPresent } from "./app-life";
import { clampWindowBounds } from "./geometry";
import { createMainWindow, hasMainWindow } from "./main-window";

// Vitest lifts this call above the imports, so the app used for the state file's path already
// comes from the fake.
vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));

const stateFile = join(app.getPath("userData"), "window-state.json");
const readState = () => JSON.parse(readFileSync(stateFile, "utf8"));
/**
 * The default size in the middle of a 1600 by 1000 area: (1600 - 1200) / 2 = 200 and (1000 - 800)
 * / 2 = 100.
 */
const centred = { x: 200, y: 100, width: 1200, height: 800 };

let window: BrowserWindow;

beforeEach(() => {
  vi.useFakeTimers();
  rmSync(stateFile, { force: true });
});
afterEach(() => {
  window.destroy();
  vi.useRealTimers();
});

test.each([
  ["no file", undefined],
  ["broken JSON", "{"],
  ["a fraction", '{"bounds":{"x":0.5,"y":0,"width":900,"height":700},"isMaximized":false}'],
  ["no width", '{"bounds":{"x":0,"y":0,"width":0,"height":700},"isMaximized":false}'],
])("the window opens centred with %s", (_case, text) => {
  if (text) writeFileSync(stateFile, text);
  window = createMainWindow();
  expect(window.getNormalBounds()).toEqual(centred);
});

const primary = { x: 0, y: 0, width: 1600, height: 1000 };
const second = { x: -1000, y: 0, width: 1000, height: 800 };

// In the last case the saved rectangle also reaches 50 pixels into the primary display, but the
// second is listed first and wins. Its largest x is -1000 + 1000 - 950 = -950.
test.each([
  ["on a display that is gone", [primary], [5000, 50, 1000, 700], [600, 50, 1000, 700]],
  ["larger than its display", [primary], [-100, -100, 3000, 3000], [0, 0, 1600, 1000]],
  ["partly outside the second display", [second, primary], [-900, 10, 950, 700], [-950, 10, 950, 700]],
] as const)("saved bounds %s are pulled into view", (_case, displays, saved, expected) => {
  const [x, y, width, height] = saved;
  const bounds = clampWindowBounds({ x, y, width, height }, displays, primary);
  expect([bounds.x, bounds.y, bounds.width, bounds.height]).toEqual(expected);
});

test("a drag is saved once it rests, and a close saves at once", () => {
  window = createMainWindow();
  for (const x of [10, 20, 30]) {
    window.setBounds({ ...centred, x });
    // One millisecond short of the save delay, and the next move starts the delay again, so after
    // 597 ms nothing is written yet.
    vi.advanceTimersByTime(199);
  }
  expect(() => readState()).toThrow();
  vi.advanceTimersByTime(1);
  expect(readState()).toEqual({ bounds: { ...centred, x: 30 }, isMaximized: false });
  window.setBounds({ ...centred, x: 40 });
  window.close();
  expect(readState().bounds.x).toBe(40);
});

test("a window that starts maximised keeps its normal bounds until it is restored", () => {
  const bounds = { x: 5, y: 6, width: 1000, height: 700 };
  writeFileSync(stateFile, JSON.stringify({ bounds, isMaximized: true }));
  window = createMainWindow({ hidden: true });
  expect(window.maximize).not.toHaveBeenCalled();
  window.emit("show");
  expect(window.maximize).toHaveBeenCalledOnce();
  window.destroy();

  window = createMainWindow();
  expect(window.maximize).toHaveBeenCalledOnce();
  // Stands for the size of a maximised window. Without an unmaximize event the loaded bounds are
  // saved instead of these.
  window.setBounds({ x: 0, y: 0, width: 1600, height: 1000 });
  window.close();
  expect(readState()).toEqual({ bounds, isMaximized: true });
});

test("while a tray icon exists a close only hides the window", () => {
  window = createMainWindow();
  setTrayPresent(true);
  window.close();
  // The flag is module state, so it would also turn the close below, and those of later tests,
  // into a hide.
  setTrayPresent(false);
  expect(window.hide).toHaveBeenCalledOnce();
  expect(hasMainWindow()).toBe(true);
  window.close();
  expect(hasMainWindow()).toBe(false);
});

test("a crashed page comes back three times a minute, then waits or comes back with the user", () => {
  window = createMainWindow();
  const { reload } = window.webContents;
  const crash = (reason = "crashed") =>
    window.webContents.emit("render-process-gone", {}, { reason, exitCode: 1 });

  crash("clean-exit");
  expect(reload).not.toHaveBeenCalled();
  for (let crashes = 0; crashes < 4; crashes += 1) {
    crash();
    vi.advanceTimersByTime(1000);
  }
  expect(reload).toHaveBeenCalledTimes(3);
  // The crashes came at 0, 1, 2 and 3 seconds and the clock stands at 4. This leads to 59.999
  // seconds, just before the first reload stops counting.
  vi.advanceTimersByTime(55_999);
  expect(reload).toHaveBeenCalledTimes(3);
  vi.advanceTimersByTime(1);
  expect(reload).toHaveBeenCalledTimes(4);

  // The reloads at 1, 2 and 60 seconds still count, so this crash waits too. The first focus ends
  // the wait; the second finds nothing pending.
  crash();
  window.emit("focus");
  expect(reload).toHaveBeenCalledTimes(5);
  window.emit("focus");
  expect(reload).toHaveBeenCalledTimes(5);
});
