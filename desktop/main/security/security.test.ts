/*
 * Checks which addresses may leave the application and when a page may use the microphone. Address
 * rows go straight to isAllowedExternal, while the navigation test emits events on the page of a
 * main window and looks at what reaches shell.openExternal. The permission test fetches the two
 * handlers that installPermissionHandlers registers on the fake session and calls them as the
 * runtime would. The grant is module state shared by both handlers, so the order of the calls
 * within that test matters.
 */
import { session, shell } from "electron";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createMainWindow } from "~/desktop/main/window/main-window";
import { isAllowedExternal } from "./external-addresses";
import { armMicGrant, installPermissionHandlers } from "./permissions";

// Vitest hoists this call above the imports, so the modules under test load the fake in place of
// the real runtime.
vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));

test.each([
  ["https://example.com/a", true],
  ["https://10.0.0.1/", true],
  ["mailto:ann@example.com", true],
  ["sms:+123", true],
  ["http://example.com/", true],
  ["http://172.32.0.1/", true],
  ["http://[2001:db8::1]/", true],
  ["http://api.localhost:4100/legal/terms", true], // The service that the build belongs to.
  ["http://localhost:3000/", false],
  ["http://printer.LOCAL./", false],
  ["http://nas.home.arpa/", false],
  ["http://10.0.0.1/", false],
  ["http://172.16.9.9/", false],
  ["http://169.254.169.254/", false],
  ["http://2130706433/", false], // 127.0.0.1 as one number
  ["http://0x7f.1/", false],
  ["http://[::1]/", false],
  ["http://[::ffff:127.0.0.1]/", false],
  ["http://[::7f00:1]/", false],
  ["http://[fe80::1]/", false],
  ["http://[fd12::1]/", false],
  ["file:///etc/passwd", false],
  ["javascript:alert(1)", false],
  ["smb://server/share", false],
  ["no address", false],
])("%s may be opened outside: %s", (address, allowed) => {
  expect(isAllowedExternal(address)).toBe(allowed);
});

test("a page stays home; what it links to opens outside, and a refusal of the system is no error", async () => {
  const page = createMainWindow().webContents;
  const openExternal = vi.mocked(shell.openExternal).mockRejectedValue(new Error("no browser"));
  const navigate = (url: string) => {
    const preventDefault = vi.fn();
    page.emit("will-navigate", { url, isMainFrame: true, preventDefault });
    // True means that nothing prevented the navigation, so the page itself would go there.
    return preventDefault.mock.calls.length === 0;
  };

  expect(navigate("app://orvik/settings")).toBe(true);
  expect(navigate("https://example.com/")).toBe(false);
  expect(navigate("file:///etc/passwd")).toBe(false);
  const [openWindow] = vi.mocked(page.setWindowOpenHandler).mock.calls[0] ?? [];
  expect(openWindow?.({ ...windowOpenDetails, url: "https://example.com/new" })).toEqual({ action: "deny" });
  // The file: address is missing here although its navigation was stopped: a blocked address is
  // opened outside only if isAllowedExternal accepts it.
  expect(openExternal.mock.calls).toEqual([["https://example.com/"], ["https://example.com/new"]]);
});

const windowOpenDetails = {
  frameName: "",
  features: "",
  disposition: "new-window",
  referrer: { url: "", policy: "default" },
} as const;

function handlers() {
  installPermissionHandlers();
  // The fake session is shared and its mocks keep earlier calls, so the last call is the
  // registration just made.
  const [request] = vi.mocked(session.defaultSession.setPermissionRequestHandler).mock.lastCall ?? [];
  const [check] = vi.mocked(session.defaultSession.setPermissionCheckHandler).mock.lastCall ?? [];
  if (!request || !check) throw new Error("no permission handlers");
  const page = createMainWindow().webContents;
  const frame = { isMainFrame: true, requestingUrl: "app://orvik/" };
  return {
    asks(permission: Parameters<typeof request>[1], ...mediaTypes: ("audio" | "video")[]) {
      const answer = vi.fn();
      request(page, permission, answer, { ...frame, mediaTypes });
      return answer.mock.lastCall?.[0];
    },
    checks: (mediaType: "audio" | "video") => check(page, "media", "app://orvik", { ...frame, mediaType }),
  };
}

beforeEach(() => {
  // The grant compares Date.now() with its expiry, and fake timers let the test move that clock.
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test("a microphone grant lets one request for the microphone alone through, for 30 seconds", () => {
  const { asks, checks } = handlers();
  expect(asks("media", "audio")).toBe(false);

  armMicGrant();
  expect(checks("audio")).toBe(true);
  expect(checks("video")).toBe(false);
  // Refused requests leave the grant in place; the first one that is let through uses it up, so
  // the same request fails right after.
  expect(asks("media", "video")).toBe(false);
  expect(asks("media", "audio", "video")).toBe(false);
  expect(asks("media")).toBe(false);
  expect(asks("geolocation")).toBe(false);
  expect(asks("media", "audio")).toBe(true);
  expect(asks("media", "audio")).toBe(false);

  armMicGrant();
  // At exactly 30,000 ms the grant is already over, since the clock must be below the expiry.
  vi.advanceTimersByTime(30_000);
  expect(asks("media", "audio")).toBe(false);
});
