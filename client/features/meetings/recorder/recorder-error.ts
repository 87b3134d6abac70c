/*
 * Carries the reason for a failure from the step where it happens to the code that sets the
 * recorder's state: `failAs` wraps a rejection, and `failureOf` reads the reason back.
 */
import { MicrophoneError, type MicrophoneErrorReason } from "~/client/platform/microphone";
import type { RecorderFailure } from "./phases";

/** A step that failed, by what the user is told of it. */
class RecorderError extends Error {
  override readonly name = "RecorderError";

  constructor(
    readonly failure: RecorderFailure,
    cause: unknown,
  ) {
    super(`meeting recorder: ${failure}`, { cause });
  }
}

/** For the end of a step: `await step().catch(failAs("start"))`. */
export const failAs =
  (failure: RecorderFailure) =>
  (cause: unknown): never => {
    // Throwing keeps the promise rejected, and `never` leaves the type of the awaited result as it
    // was.
    throw new RecorderError(failure, cause);
  };

const MICROPHONE_FAILURE_CODES: Record<MicrophoneErrorReason, RecorderFailure> = {
  "os-denied": "microphone",
  "browser-denied": "microphone",
  "session-denied": "microphoneRetry",
  "not-found": "microphoneNotFound",
  busy: "microphoneBusy",
  unsupported: "microphoneBusy",
};

/**
 * A wrapped error keeps its own reason, whatever its cause; an error of neither class counts as
 * `microphoneBusy`.
 */
export function failureOf(error: unknown): RecorderFailure {
  if (error instanceof RecorderError) return error.failure;
  return error instanceof MicrophoneError ? MICROPHONE_FAILURE_CODES[error.reason] : "microphoneBusy";
}
