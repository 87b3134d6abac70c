/*
 * Checks how addresses are matched to the quick-capture route and how a stored session is read.
 */
import { afterEach, expect, it, vi } from "vitest";
import { isCaptureRoute } from "./capture-window";
import { readStoredDesktopSession } from "./stored-session";

afterEach(() => vi.unstubAllGlobals());

// In the third row "#/capture/?from=tray" loses its "#", query and last slash, which leaves
// "/capture".
it.each([
  ["https://orvik/capture/", true],
  ["https://orvik/chat#/capture", false],
  ["app://orvik/#/capture/?from=tray", true],
  ["app://orvik/#/captures", false],
  ["app://orvik/capture", false],
])("%s shows the quick-capture route: %s", (address, isCapture) => {
  expect(isCaptureRoute(new URL(address))).toBe(isCapture);
});

// An unknown `method` is dropped and the session kept, while an empty `refreshToken` or broken
// JSON gives null.
it.each([
  [
    '{"token":"t","refreshToken":"r","method":"password"}',
    { token: "t", refreshToken: "r", method: "password" },
  ],
  ['{"token":"t","refreshToken":"r","method":"carrier-pigeon"}', { token: "t", refreshToken: "r" }],
  ['{"token":"t","refreshToken":""}', null],
  ["{", null],
  [null, null],
])("reads the old copy %s of a session", (stored, session) => {
  vi.stubGlobal("localStorage", { getItem: () => stored });
  expect(readStoredDesktopSession()).toEqual(session);
});
