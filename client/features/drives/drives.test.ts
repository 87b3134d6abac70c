/*
 * Checks the rules that the drives' screens rest on: how long a busy service is waited for, which
 * kind a name and a type make, where the size limits lie and which type a preview's bytes get. The
 * requests are local functions that throw prepared refusals, so nothing goes over the network.
 */
import { afterEach, expect, test, vi } from "vitest";
import { ApiError } from "~/client/api/errors";
import { storageFileKind } from "./browse/storage-file-kind";
import { withBusyRetry } from "./files/busy-retry";
import { opensOnlyInDrive, previewFallbackReason } from "./files/file-limits";
import { normalizePreviewBlob } from "./preview/preview-blob";

// Puts the real clock back, which the test of the given-up wait needs for its own setTimeout.
afterEach(() => void vi.useRealTimers());

const refusal = (code: string, retryAfterSeconds: number | null = null) =>
  new ApiError(429, "", null, { code, retryAfterSeconds });
const busy = (seconds: number | null) => refusal("storage_busy", seconds);

// In the first case the waits are 2 s as told, 15 s instead of 60 s, and 5 s where no time is
// given: 22,000 ms. Three retries are allowed, so four refusals cost three waits of 1 s and the
// fourth is thrown.
test.each([
  ["waits as long as it is told, but never for long", [busy(2), busy(60), busy(null)], 22_000, "file"],
  ["gives up with the fourth refusal", [busy(1), busy(1), busy(1), busy(1)], 3_000, "storage_busy"],
  ["takes any other refusal as it is", [refusal("storage_too_large")], 0, "storage_too_large"],
])("a busy service is asked again: it %s", async (_, refusals, waitedMs, outcome) => {
  // The fake clock also drives Date.now, so the difference at the end is exactly the time waited.
  vi.useFakeTimers();
  const start = Date.now();
  const left = [...refusals];
  const request = async () => {
    const next = left.shift();
    if (next) throw next;
    return "file";
  };
  // The catch is attached before the timers run, so a rejection is never unhandled, and both
  // outcomes can be compared as a string.
  const end = withBusyRetry(request).catch(({ code }) => code);
  await vi.runAllTimersAsync();
  expect([await end, Date.now() - start]).toEqual([outcome, waitedMs]);
});

test("a wait is given up with what it was for", async () => {
  const shown = new AbortController();
  const request = vi.fn(() => Promise.reject(busy(9)));
  const end = withBusyRetry(request, shown.signal);
  // By the time this timer fires, the first refusal has already started the 9 s wait, so it is the
  // wait that is aborted and no second request follows.
  setTimeout(() => shown.abort());
  await expect(end).rejects.toThrow(expect.objectContaining({ name: "AbortError" }));
  expect(request).toHaveBeenCalledOnce();
});

// The name's ending or the type alone can be enough, in capitals or not, and a PDF's ending counts
// where the type is only a general one. A folder stays a folder whatever its name and type say.
test.each([
  ["Budget.XLSX", "", "sheet"],
  ["Budget", "application/vnd.google-apps.spreadsheet", "sheet"],
  ["Ideas", "application/vnd.openxmlformats-officedocument.presentationml.presentation", "slides"],
  ["Brief", "application/vnd.openxmlformats-officedocument.wordprocessingml.document", "document"],
  ["notes.md", "text/markdown", "document"],
  ["photo.heic", "Image/HEIC", "image"],
  ["scan.pdf", "application/octet-stream", "pdf"],
  ["old.tar.gz", "application/gzip", "archive"],
  ["scan.e57", "", "other"],
])("%s, typed %j, is of the kind %s", (name, mime, kind) => {
  expect(storageFileKind({ kind: "file", name, mime })).toBe(kind);
  expect(storageFileKind({ kind: "folder", name, mime })).toBe("folder");
});

const mib = 1024 * 1024;

// Both limits still include their own value: one byte more than 25 MiB or 100 MiB changes the
// reason. An unknown size counts as 0, and without a link no file is left to its drive alone.
test.each([
  [null, "unsupported", false],
  [25 * mib, "unsupported", false],
  [25 * mib + 1, "tooLargeToPreview", false],
  [100 * mib, "tooLargeToPreview", false],
  [100 * mib + 1, "tooLargeToDownload", true],
])("of %s bytes, a file is %s", (size_bytes, reason, isOutOfReach) => {
  expect(previewFallbackReason(size_bytes)).toBe(reason);
  expect(opensOnlyInDrive({ size_bytes, web_url: "https://drive.example/1" })).toBe(isOutOfReach);
  expect(opensOnlyInDrive({ size_bytes, web_url: null })).toBe(false);
});

// A PDF gets its type whatever the bytes claimed. For the other kinds a fitting type stays with
// its parameters, in the small letters that Blob gives it, and a type of another family is
// replaced by the general one.
test.each([
  ["application/octet-stream", "pdf", "application/pdf"],
  ["IMAGE/PNG; q=1", "image", "image/png; q=1"],
  ["text/html", "image", "application/octet-stream"],
  ["image/png", "video", "application/octet-stream"],
] as const)("bytes of %s are shown as a %s by the type %s", (given, kind, type) => {
  expect(normalizePreviewBlob(new Blob(["x"], { type: given }), kind).type).toBe(type);
});
