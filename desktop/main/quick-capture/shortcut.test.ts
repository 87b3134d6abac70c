/*
 * Drives the choice of the shortcut through its IPC handlers, with a fake Electron and the
 * platform fixed to macOS, and checks the registration, the stored setting and the labels. The
 * shortcut's state lives in its module, so it is started afresh before each test. The last table
 * checks the placement of the capture window by itself.
 */
import { readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { app, globalShortcut } from "electron";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import * as fakeElectron from "~/desktop/main/testing/fake-electron";
import { createMainWindow } from "~/desktop/main/window/main-window";
import { acceleratorLabel } from "./accelerator";
import { captureWindowBounds } from "./capture-geometry";
import { registerQuickCaptureHandlers } from "./quick-capture";
import { getActiveShortcut, startShortcut } from "./shortcut";
import { loadShortcutSetting } from "./shortcut-setting";

vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));
vi.mock("~/desktop/main/system/os", async (original) => ({ ...(await original<object>()), isMacOS: true }));

const settingFile = join(app.getPath("userData"), "quick-capture.json");
const readSetting = () => JSON.parse(readFileSync(settingFile, "utf8")).accelerator;
/**
 * The fake refuses to register what is in this set, as if another application held it.
 */
const { held } = fakeElectron.globalShortcut;

const call = (channel: string, payload: unknown = {}) =>
  fakeElectron.invokeFrom(createMainWindow().webContents, channel, payload);
const choose = (accelerator: string | null) => call("quick-capture:set-shortcut", { accelerator });

beforeAll(registerQuickCaptureHandlers);
beforeEach(() => {
  held.clear();
  startShortcut("Alt+Space", () => {});
  // Cleared last, so that calls made by the setup don't count in the tests.
  vi.clearAllMocks();
});

// The third is a preset on other systems but not on macOS, and the fourth is cut-off JSON; both
// lead to the default.
test.each([
  ['{"accelerator":"Alt+Shift+Space"}', "Alt+Shift+Space"],
  ['{"accelerator":null}', null],
  ['{"accelerator":"Control+Shift+Space"}', "Alt+Space"],
  ['{"accelerator":', "Alt+Space"],
])("a setting of %s starts %s", (text, accelerator) => {
  writeFileSync(settingFile, text);
  expect(loadShortcutSetting()).toBe(accelerator);
});

test("a new shortcut takes the old one's place, and none can be chosen", async () => {
  expect(await choose("Alt+Shift+Space")).toEqual({ ok: true, accelerator: "Alt+Shift+Space" });
  expect(globalShortcut.unregister).toHaveBeenCalledExactlyOnceWith("Alt+Space");
  expect(readSetting()).toBe("Alt+Shift+Space");

  expect(await choose(null)).toEqual({ ok: true, accelerator: null });
  expect(globalShortcut.unregister).toHaveBeenLastCalledWith("Alt+Shift+Space");
  expect([readSetting(), getActiveShortcut()]).toEqual([null, null]);
  // The preset check comes first, so nothing is registered or saved.
  await expect(choose("Control+Shift+Space")).rejects.toThrow("not a quick-capture preset on this platform");
});

test("a shortcut of another application leaves the old one as it is", async () => {
  held.add("Alt+Shift+Space");
  expect(await choose("Alt+Shift+Space")).toEqual({ ok: false, reason: "taken" });
  expect(globalShortcut.unregister).not.toHaveBeenCalled();
  expect(getActiveShortcut()).toBe("Alt+Space");
});

test("a shortcut that was taken at the start works once it is free and chosen again", async () => {
  held.add("Alt+Space");
  startShortcut("Alt+Space", () => {});
  // The choice is remembered though it isn't registered. Glyphs follow the order of macOS, so
  // "Command+Shift+Space" becomes "⇧⌘Space".
  expect(await call("quick-capture:get-shortcut")).toMatchObject({
    accelerator: "Alt+Space",
    registered: false,
    presets: [{ label: "⌥Space" }, { label: "⌥⇧Space" }, { label: "⇧⌘Space" }],
  });
  held.clear();
  // Choosing the same shortcut again isn't skipped while it is unregistered; that makes this a
  // retry.
  expect(await choose("Alt+Space")).toEqual({ ok: true, accelerator: "Alt+Space" });
  expect(getActiveShortcut()).toBe("Alt+Space");
});

test.each([
  ["Control+Alt+Space", "Ctrl+Alt+Space"],
  ["Command+Shift+Space", "Super+Shift+Space"],
])("outside macOS %s is labelled %s", (accelerator, label) => {
  expect(acceleratorLabel(accelerator, false)).toBe(label);
});

// In the first area the middle is 25 + 219 = 244, less half the height, 66, gives 178. In the
// second, 50 - 66 would be above the area, so y stays at 0. In the third, half of -1 rounds to
// zero, which keeps x at the left edge.
test.each([
  [{ x: 0, y: 25, width: 1440, height: 875 }, [444, 178]],
  [{ x: 0, y: 0, width: 553, height: 200 }, [1, 0]],
  [{ x: -551, y: 0, width: 551, height: 1000 }, [-551, 184]],
])("in %o the window stands at %o", (area, place) => {
  const { x, y } = captureWindowBounds(area, { width: 552, height: 132 }, 0.25);
  expect([x, y]).toEqual(place);
});
