import { afterEach, expect, it, vi } from "vitest";
import { isCaptureRoute } from "./capture-window";
import { blobToDataUrl } from "./save-file";
import { readStoredDesktopSession } from "./stored-session";

afterEach(() => vi.unstubAllGlobals());

it.each([
  ["https://orvik/capture/", true],
  ["https://orvik/chat#/capture", false],
  ["app://orvik/#/capture/?from=tray", true],
  ["app://orvik/#/captures", false],
  ["app://orvik/capture", false],
])("%s shows the quick-capture route: %s", (address, isCapture) => {
  expect(isCaptureRoute(new URL(address))).toBe(isCapture);
});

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

it("writes a blob of any size as a data address", async () => {
  const bytes = Uint8Array.from({ length: 100_000 }, (_, index) => index % 251);
  const base64 = Buffer.from(bytes).toString("base64");
  expect(await blobToDataUrl(new Blob([bytes], { type: "image/png" }))).toBe(
    `data:image/png;base64,${base64}`,
  );
  expect(await blobToDataUrl(new Blob([]))).toBe("data:application/octet-stream;base64,");
});
