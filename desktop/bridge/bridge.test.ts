/*
 * Checks the object that `exposePlatform` puts into the page, with Electron mocked: an event
 * emitter plays the main process, while `invoke` and `send` only record their calls. Every test
 * loads the bridge anew through `loadBridge`, which sets the page's address and frame first and
 * then takes the object from the last call to `exposeInMainWorld`. Mocks, listeners and process
 * arguments are shared between the tests, so the hooks reset them around each one.
 */
import { randomUUID } from "node:crypto";
import { EventEmitter } from "node:events";
import { hookupIpc } from "@sentry/electron/preload-namespaced";
import { contextBridge, ipcRenderer } from "electron";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { crashReportsArgument, homeAddressArgument } from "~/desktop/shared/bridge-arguments";
import { IPC_CHANNELS, RESERVED_CHANNELS } from "~/desktop/shared/ipc-contract";
import type { Platform } from "~/desktop/shared/platform";
import { exposePlatform } from "./expose";

vi.mock("electron", () => ({
  contextBridge: { exposeInMainWorld: vi.fn() },
  ipcRenderer: Object.assign(new EventEmitter(), { invoke: vi.fn(async () => undefined), send: vi.fn() }),
}));

vi.mock("@sentry/electron/preload-namespaced", () => ({ hookupIpc: vi.fn() }));

const argumentsBefore = process.argv;
/**
 * Plays `window`. With `top` set to this same object the page counts as a main frame, with another
 * object as an embedded one.
 */
const page = {};

beforeEach(() => {
  vi.clearAllMocks();
  ipcRenderer.removeAllListeners();
  // A new array each time, so what a test pushes onto it never reaches the process's own
  // arguments.
  process.argv = [`${homeAddressArgument}app://orvik/`];
});
afterEach(() => {
  process.argv = argumentsBefore;
  vi.unstubAllGlobals();
});

function loadBridge(address = "app://orvik/", top: unknown = page): Platform | undefined {
  const { protocol, host } = new URL(address);
  vi.stubGlobal("window", Object.assign(page, { top }));
  vi.stubGlobal("location", { protocol, host });
  exposePlatform();
  return vi.mocked(contextBridge.exposeInMainWorld).mock.lastCall?.[1];
}

function loadPlatform() {
  const platform = loadBridge();
  if (!platform) throw new Error("no platform");
  return platform;
}

test("only the main frame of an own page gets the platform object", () => {
  // Refused pages have to come first: after a page that is accepted, `lastCall` would still hold
  // its object.
  expect(loadBridge("app://orvik/", {})).toBeUndefined();
  expect(loadBridge("https://example.com/")).toBeUndefined();
  expect(loadBridge("app://orvik/#/capture")).toBeDefined();
});

test("the crash client's channel is opened only where reports are on", () => {
  loadBridge();
  expect(hookupIpc).not.toHaveBeenCalled();
  process.argv.push(crashReportsArgument);
  loadBridge();
  expect(hookupIpc).toHaveBeenCalledOnce();
});

test("no channel has two members, and none is reserved", async () => {
  const platform = loadPlatform();
  const members = Object.values(platform).flatMap((group) =>
    typeof group === "function" ? [group] : Object.values(group),
  );
  const subscribed = vi.spyOn(ipcRenderer, "on");
  // Any argument will do: a member that refuses it sends nothing.
  for (const member of members) await Promise.resolve(member(vi.fn())).catch(() => {});
  const used = [
    ...vi.mocked(ipcRenderer.invoke).mock.calls,
    ...vi.mocked(ipcRenderer.send).mock.calls,
    ...subscribed.mock.calls,
  ].map(([channel]) => channel);
  // Two members on one channel would list it twice, and the set would come out smaller than the
  // list.
  expect(new Set(used).size).toBe(used.length);
  for (const channel of used) expect(Object.values(IPC_CHANNELS)).toContain(channel);
  for (const channel of RESERVED_CHANNELS) expect(used).not.toContain(channel);
});

test("requests are checked and trimmed before they are sent", async () => {
  const { quickCapture, deepLink } = loadPlatform();
  // Blanks alone leave nothing after trimming, and the promise rejects before `invoke` is reached.
  await expect(quickCapture.submit({ text: "  " })).rejects.toThrow();
  expect(ipcRenderer.invoke).not.toHaveBeenCalled();

  await quickCapture.submit({ text: " milk " });
  await deepLink.ready();
  await quickCapture.ready();
  expect(vi.mocked(ipcRenderer.invoke).mock.calls).toEqual([
    ["quick-capture:submit", { text: "milk" }],
    ["deep-link:ready", undefined],
    ["quick-capture:ready", {}],
  ]);
});

test("an answer of another shape is refused", async () => {
  const { info } = loadPlatform();
  vi.mocked(ipcRenderer.invoke).mockResolvedValueOnce({ platform: "linux", version: "" });
  await expect(info()).rejects.toThrow();
});

test("each subscriber gets the checked payload until it ends its own subscription, whatever the others do", () => {
  const reportError = vi.fn();
  vi.stubGlobal("reportError", reportError);
  const { meetings } = loadPlatform();
  const [first, second] = [vi.fn(), vi.fn()];
  first.mockImplementation(() => {
    throw new Error("listener failed");
  });
  const endFirst = meetings.onDetected(first);
  meetings.onDetected(second);
  const app = { source: "zoom", name: "Zoom", pids: [7] };
  ipcRenderer.emit("meetings:detected", {}, { ...app, more: 1 });
  expect(reportError).toHaveBeenCalledWith(new Error("listener failed"));
  // Each subscription checks the payload for itself, so a process number of 0 is reported twice
  // and reaches neither listener. With the one error thrown before, that makes three.
  ipcRenderer.emit("meetings:detected", {}, { ...app, pids: [0] });
  expect(reportError).toHaveBeenCalledTimes(3);
  endFirst();
  // Ending twice must not take the other subscriber's listener away: the second still gets the
  // last event.
  endFirst();
  ipcRenderer.emit("meetings:detected", {}, app);
  expect([first.mock.calls, second.mock.calls]).toEqual([[[app]], [[app], [app]]]);
});

test("a capture that comes again is filed once, and again only after a failure", async () => {
  vi.stubGlobal("reportError", vi.fn());
  const file = vi.fn(async () => {});
  loadPlatform().quickCapture.onSubmitted(file);
  const capture = { id: randomUUID(), text: "milk" };
  const submit = () => ipcRenderer.emit("quick-capture:submitted", {}, capture);

  file.mockRejectedValueOnce(new Error("offline"));
  submit();
  await vi.waitFor(() => expect(reportError).toHaveBeenCalledWith(new Error("offline")));
  expect(ipcRenderer.invoke).not.toHaveBeenCalled();
  // The failure has settled by now, so the first of these files the capture again. The next one
  // arrives while that is still under way and must not start another.
  submit();
  submit();
  await vi.waitFor(() => expect(ipcRenderer.invoke).toHaveBeenCalledOnce());
  expect(ipcRenderer.invoke).toHaveBeenCalledWith("quick-capture:filed", { id: capture.id });
  submit();
  // One call failed and one succeeded; the repeats during and after the successful one add none.
  expect(file).toHaveBeenCalledTimes(2);
});
