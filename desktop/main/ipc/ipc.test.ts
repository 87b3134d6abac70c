/*
 * Calls the registered handlers as pages would, through the fake runtime, and checks who gets an
 * answer. A call can fail because its channel has no handler, its payload is malformed or its
 * sender is not the window that the channel belongs to. The handlers are registered once for all
 * tests, while the log spy is cleared before each.
 */
import { ipcMain } from "electron";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { setLogWriter } from "~/desktop/main/observability/log";
import { invokeFrom } from "~/desktop/main/testing/fake-electron";
import { createMainWindow } from "~/desktop/main/window/main-window";
import { INVOKE_CHANNELS, LISTEN_CHANNELS } from "~/desktop/shared/ipc-contract";
import { registerAllIpcHandlers } from "./registrars";

vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));

/**
 * Stands for a page that belongs to none of the application's windows.
 */
const otherPage = { id: 999 };
const writeLog = vi.fn();

beforeAll(registerAllIpcHandlers);
beforeEach(() => {
  writeLog.mockClear();
  setLogWriter(writeLog);
});

test("every channel that a page can use is served once, and no other", async () => {
  // A second handler for one channel would have failed at the registration.
  for (const channel of INVOKE_CHANNELS) {
    // The call has to fail, but not for want of a handler: a foreign page that sends null is
    // refused by a handler that exists.
    await expect(invokeFrom(otherPage, channel, null)).rejects.not.toThrow("no handler");
  }
  for (const channel of LISTEN_CHANNELS) expect(ipcMain.listenerCount(channel)).toBe(1);
  // The counter-check: a channel that nobody serves does fail with the message ruled out above.
  await expect(invokeFrom(otherPage, "desktop-bridge:get-status", {})).rejects.toThrow("no handler");
});

test("a ping is answered, a malformed one refused", async () => {
  expect(await invokeFrom(otherPage, "app:ping", { ts: 5 })).toEqual({ pong: true, ts: 5 });
  // The time has to be a number; the same digit as a string is refused.
  await expect(invokeFrom(otherPage, "app:ping", { ts: "5" })).rejects.toThrow();
});

test.each([
  ["auth:get-session", {}],
  ["quick-capture:submit", { text: "milk" }],
])("%s is refused to another window than its own", async (channel, payload) => {
  const refusal = `${channel} is not available to this window`;
  await expect(invokeFrom(otherPage, channel, payload)).rejects.toThrow(refusal);
  expect(writeLog).toHaveBeenCalledWith("warn", "ipc call refused for this window", { channel });
});

test("a document that is embedded in the main window's page gets no answer", async () => {
  const page = createMainWindow().webContents;
  const refusal = "is not available to this window";
  // The sender is the main window's own page, but a frame with a parent is an embedded document.
  await expect(invokeFrom(page, "auth:get-session", {}, { parent: {} })).rejects.toThrow(refusal);
  // Even the ping, which a foreign page may send, is refused to an embedded frame.
  await expect(invokeFrom(page, "app:ping", { ts: 5 }, { parent: {} })).rejects.toThrow(refusal);
});

test("the main window keeps its channels when it is created anew", async () => {
  const first = createMainWindow();
  first.destroy();
  const refusal = "is not available to this window";
  // The right to a channel goes with the present main window, so the destroyed one's page has lost
  // it.
  await expect(invokeFrom(first.webContents, "auth:get-session", {})).rejects.toThrow(refusal);
  // Null is an answer here, that of a run without a session, and not a refusal.
  expect(await invokeFrom(createMainWindow().webContents, "auth:get-session", {})).toBeNull();
});

test("a malformed window message is logged and dropped; the next one is served", () => {
  const window = createMainWindow();
  const event = { sender: window.webContents, senderFrame: { parent: null } };
  // Nobody awaits a window message, so a bad one shows up in the log alone. An error thrown by the
  // listener would surface from this emit and fail the test.
  ipcMain.emit("window:minimize", event, "now");
  expect(window.minimize).not.toHaveBeenCalled();
  expect(writeLog).toHaveBeenCalledWith(
    "warn",
    "malformed request on channel window:minimize",
    expect.objectContaining({ name: "ZodError" }),
  );
  ipcMain.emit("window:minimize", event, {});
  expect(window.minimize).toHaveBeenCalledOnce();
});
