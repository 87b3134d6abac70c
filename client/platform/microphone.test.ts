/*
 * Runs `acquireMicrophone` against stubbed globals: `navigator` supplies the browser's answer, and
 * the mere presence of `platform` makes the code take the desktop path.
 */
import { afterEach, expect, it, vi } from "vitest";
import { acquireMicrophone } from "./microphone";

// A `platform` left over from one test would turn the next into a desktop run.
afterEach(() => vi.unstubAllGlobals());

/**
 * Shared and not reset between tests, so the count below holds as long as one test alone opens
 * this microphone.
 */
const stop = vi.fn();
const microphone = { getTracks: () => [{ stop }] };

function stubBrowser(getUserMedia: () => Promise<unknown>): void {
  vi.stubGlobal("navigator", { mediaDevices: { getUserMedia } });
}

function stubDesktop(requestMicPermission: () => Promise<unknown>): void {
  vi.stubGlobal("platform", { system: { requestMicPermission } });
}

/**
 * `async` makes this reject, not throw, which the `.catch` on the call needs.
 */
const refuse = (name: string) => async () => {
  throw new DOMException("No", name);
};

it.each([
  { refusal: "NotAllowedError", inBrowser: "browser-denied", onDesktop: "session-denied" },
  { refusal: "NotFoundError", inBrowser: "not-found", onDesktop: "not-found" },
  { refusal: "NotReadableError", inBrowser: "busy", onDesktop: "busy" },
])("tells why there is no microphone: $refusal", async ({ refusal, inBrowser, onDesktop }) => {
  stubBrowser(refuse(refusal));
  await expect(acquireMicrophone()).rejects.toMatchObject({ reason: inBrowser });
  // The browser stub stays, so the same refusal is now judged with a bridge present.
  stubDesktop(async () => ({ granted: true }));
  await expect(acquireMicrophone()).rejects.toMatchObject({ reason: onDesktop });
});

it("doesn't ask the page for what the system refuses", async () => {
  const getUserMedia = vi.fn();
  stubBrowser(getUserMedia);
  stubDesktop(async () => ({ granted: false }));
  await expect(acquireMicrophone()).rejects.toMatchObject({ reason: "os-denied" });
  // Here the question itself fails, which differs from the answer "not granted" above.
  stubDesktop(refuse("Error"));
  await expect(acquireMicrophone()).rejects.toMatchObject({ reason: "session-denied" });
  expect(getUserMedia).not.toHaveBeenCalled();
});

it("releases a microphone that opens after the user has given up", async () => {
  const wish = new AbortController();
  stubBrowser(async () => {
    // Aborts after the check that precedes opening, so only the check on the opened stream can
    // catch it.
    wish.abort();
    return microphone;
  });
  await expect(acquireMicrophone({ signal: wish.signal })).rejects.toBe(wish.signal.reason);
  expect(stop).toHaveBeenCalledOnce();
});
