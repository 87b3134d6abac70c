/*
 * Turns whatever an import throws into a code that has an error text, judging service errors by
 * code and status and others by their wording.
 */
import { isApiError } from "~/client/api/errors";

export type ImportErrorCode =
  "not_connected" | "reauth_required" | "unavailable" | "not_authorized" | "unsupported" | "empty" | "failed";

/** What the desktop application says when it can't read the Mac's address book. */
const addressBookFailures: readonly (readonly [part: string, code: ImportErrorCode])[] = [
  ["contacts:not-authorized", "not_authorized"],
  ["contacts:unsupported-platform", "unsupported"],
  ["contacts:timeout", "unavailable"],
];

export function importErrorCode(error: unknown): ImportErrorCode {
  if (isApiError(error)) {
    // Checked before the status, so these two codes win even when they come with a 502 or 503.
    if (error.code === "not_connected" || error.code === "reauth_required") return error.code;
    return error.status === 502 || error.status === 503 ? "unavailable" : "failed";
  }
  // Searching within the text finds the marker even when a longer message surrounds it.
  return addressBookFailures.find(([part]) => String(error).includes(part))?.[1] ?? "failed";
}
