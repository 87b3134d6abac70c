/*
 * Runs sample values through the shared schemas, with no window or main process involved. Requests
 * are looked up by channel, one table for those accepted and one for those refused; pushes and
 * folder consent have tests of their own.
 */
import { expect, test } from "vitest";
import { type CallChannel, channelContracts, pushSchemas } from "./channel-contracts";
import { consentedFolderSchema } from "./contracts/desktop-bridge";
import {
  INVOKE_CHANNELS,
  IPC_CHANNELS,
  LISTEN_CHANNELS,
  PUSH_CHANNELS,
  RESERVED_CHANNELS,
} from "./ipc-contract";

const exportPath = (id: string, rest = "/download") => `/v1/me/exports/${id}${rest}`;
const download = (path: string, bearer = "b") => ({ path, bearer });
/**
 * Just one label varies, so a refusal comes from that label.
 */
const labels = (open: string) => ({ quickCapture: "Capture", open, quit: "Quit" });
/**
 * Empty and null fields are accepted here, which leaves the pids as the cause when a
 * meetings:start case is refused.
 */
const recordingContext = {
  title: "",
  source: "zoom",
  calendarEventId: null,
  calendarProvider: null,
  meetingUrl: null,
  attendees: [],
};

test("every channel has exactly one kind", () => {
  const kinds = [INVOKE_CHANNELS, PUSH_CHANNELS, LISTEN_CHANNELS, RESERVED_CHANNELS];
  // Sorting makes the order irrelevant. A channel in two lists appears twice and one in no list is
  // missing, and either breaks the equality.
  expect(kinds.flat().sort()).toEqual(Object.values(IPC_CHANNELS).sort());
});

// The third value is the parsed result: extra keys go and labels are trimmed. The unknown method
// "passkey" parses to undefined, which toEqual treats like an absent key.
test.each<[CallChannel, unknown, unknown]>([
  ["app:ping", { ts: 5, more: 1 }, { ts: 5 }],
  ["deep-link:ready", undefined, undefined],
  ["quick-capture:set-shortcut", { accelerator: null }, { accelerator: null }],
  ["tray:set-labels", labels("  Open\t"), labels("Open")],
  ["shell:download-export", download(exportPath("a_B-9")), download(exportPath("a_B-9"))],
  ["meetings:start", { context: recordingContext, pids: [] }, { context: recordingContext, pids: [] }],
  [
    "auth:set-session",
    { token: "t", refreshToken: "r", method: "passkey" },
    { token: "t", refreshToken: "r" },
  ],
])("%s takes %j", (channel, request, parsed) => {
  expect(channelContracts[channel].request.parse(request)).toEqual(parsed);
});

// The title prints the case's number, since some values run to thousands of characters.
test.each<[CallChannel, unknown]>([
  ["app:ping", { ts: "5" }],
  ["app:ping", { ts: Number.POSITIVE_INFINITY }],
  ["window:close", []],
  ["window:close", undefined],
  ["deep-link:ready", {}],
  ["quick-capture:set-shortcut", {}],
  ["quick-capture:set-shortcut", { accelerator: "" }],
  ["quick-capture:submit", { text: " \n " }],
  ["quick-capture:submit", { text: "x".repeat(4001) }],
  ["tray:set-labels", labels("   ")],
  ["shell:download-export", download(exportPath("a.b"))],
  ["shell:download-export", download(exportPath("a".repeat(129)))],
  ["shell:download-export", download(exportPath("a", "/download?x=1"))],
  ["shell:download-export", download(exportPath("a", "/download/"))],
  ["shell:download-export", download(exportPath("a", "/download\n"))],
  ["shell:download-export", download(exportPath("a"), "b".repeat(8193))],
  ["meetings:start", { context: recordingContext, pids: [0] }],
  ["meetings:start", { context: recordingContext, pids: [1.5] }],
  ["auth:set-session", { token: "t", refreshToken: "" }],
])("%s refuses a malformed request (case %#)", (channel, request) => {
  expect(channelContracts[channel].request.safeParse(request).success).toBe(false);
});

test("a push with a missing nullable field or a percentage above 100 is refused", () => {
  const progress = { kind: "model", recordingId: null, percent: 100 };
  const schema = pushSchemas["meetings:progress"];
  // The full payload passes first, so the refusals below come from the percent and the absent
  // recordingId.
  expect(schema.safeParse(progress).success).toBe(true);
  expect(schema.safeParse({ ...progress, percent: 100.5 }).success).toBe(false);
  expect(schema.safeParse({ kind: "model", percent: 1 }).success).toBe(false);
});

// Seconds may be absent or have a fraction, but the time must end in Z: an offset such as +01:00
// is refused.
test.each([
  ["2026-03-01T10:00Z", true],
  ["2026-03-01T10:00:00.5Z", true],
  ["2026-03-01T10:00:00+01:00", false],
])("a folder's consent given at %s: %s", (consentedAt, valid) => {
  const folder = { path: "/home", consentedAt };
  expect(consentedFolderSchema.safeParse(folder).success).toBe(valid);
});
