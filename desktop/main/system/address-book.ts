import { execFile } from "node:child_process";
import { promisify } from "node:util";
import { errorFields } from "~/desktop/main/observability/log";
import type { CallAnswer } from "~/desktop/shared/channel-contracts";
import { isMacOS } from "./os";

const MAX_STDOUT_BYTES = 64 * 1024 * 1024;
const TIMEOUT_MS = 600_000;

const EXPORT_SCRIPT = [
  "with timeout of 600 seconds",
  'tell application "Contacts" to set vcs to vcard of every person',
  "end timeout",
  "set AppleScript's text item delimiters to linefeed",
  "return vcs as text",
].join("\n");

const NOT_AUTHORISED = /-1743|not authorized|not permitted/i;
const TIMED_OUT = /-1712|timed out/i;

/** The system's address book as vCards. Pages tell the failures apart by their messages. */
export async function exportAddressBook(timeout = TIMEOUT_MS): Promise<CallAnswer<"contacts:export-vcards">> {
  if (!isMacOS) throw new Error("contacts:unsupported-platform");
  const output = await runExportScript(timeout);
  // The script runner ends its output with a line feed of its own.
  const vcard = output.replace(/\r\n?/g, "\n").replace(/\n$/, "");
  return { vcard, count: vcard.split("\n").filter((line) => line === "BEGIN:VCARD").length };
}

async function runExportScript(timeout: number): Promise<string> {
  try {
    const options = { timeout, maxBuffer: MAX_STDOUT_BYTES, encoding: "utf8" } as const;
    return (await promisify(execFile)("osascript", ["-e", EXPORT_SCRIPT], options)).stdout;
  } catch (error) {
    throw new Error(failureMessage(error));
  }
}

function failureMessage(error: unknown): string {
  const { message } = errorFields(error);
  if (NOT_AUTHORISED.test(message)) return "contacts:not-authorized";
  // A run that its time limit has ended says nothing of time.
  const endedByLimit = error instanceof Error && "killed" in error && error.killed === true;
  return endedByLimit || TIMED_OUT.test(message) ? "contacts:timeout" : `contacts:failed: ${message}`;
}
