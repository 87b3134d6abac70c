import { isApiError } from "~/client/api/errors";
import { abortableDelay } from "~/client/api/event-stream";
import { noteSignIn } from "~/client/base/session";

/* The service fetches a few files at a time from the drives, and asks whoever wants more to wait. */

const STORAGE_TOO_LARGE_CODE = "storage_too_large";
const STORAGE_BUSY_CODE = "storage_busy";
const STORAGE_BUSY_RETRIES = 3;
const STORAGE_BUSY_DELAY_MS = 5_000;
const STORAGE_BUSY_DELAY_MAX_MS = 15_000;

/** Why a file can't be had. */
export function storageFailureReason(error: unknown): "tooLarge" | "busy" | "failed" {
  const code = isApiError(error) ? error.code : "";
  if (code === STORAGE_TOO_LARGE_CODE) return "tooLarge";
  return code === STORAGE_BUSY_CODE ? "busy" : "failed";
}

export const shouldRetryStorage = (retriesMade: number, error: unknown): boolean =>
  retriesMade < STORAGE_BUSY_RETRIES && storageFailureReason(error) === "busy";

export function storageRetryDelay(error: unknown): number {
  const seconds = isApiError(error) ? error.retryAfterSeconds : null;
  return seconds === null ? STORAGE_BUSY_DELAY_MS : Math.min(seconds * 1000, STORAGE_BUSY_DELAY_MAX_MS);
}

/** Asks again while the service is busy, as often as that makes sense and as long as the same user is there. */
export async function withBusyRetry<Answer>(
  request: () => Promise<Answer>,
  signal = new AbortController().signal,
): Promise<Answer> {
  const isSameSignIn = noteSignIn();
  for (let retriesMade = 0; ; retriesMade++) {
    try {
      return await request();
    } catch (error) {
      if (!shouldRetryStorage(retriesMade, error)) throw error;
      await abortableDelay(storageRetryDelay(error), signal);
      if (!isSameSignIn()) throw new DOMException("The session that asked has ended.", "AbortError");
    }
  }
}
