/*
 * Sorts the errors of a two-factor set-up into cases that the screens can act on. A failed start
 * is either a second factor that is on already, which is an outcome of its own, or a failure with
 * what is needed to tell the user what to do next. The two predicates at the end work on refused
 * codes instead, by comparing the code of the refusal.
 */
import { errorMessageKey } from "~/client/api/error-texts";
import { isApiError, retryAtFromError } from "~/client/api/errors";
import type { TextKey } from "~/client/i18n/catalogue";
import { mfaErrorCodes } from "~/client/shared/step-up/two-factor";
import type { TwoFactorFailure } from "../code-entry/two-factor-failure";

export type EnrolmentStartFailure =
  /** The time of the next try is null where the service named none. */
  | { kind: "rate-limited"; retryAt: number | null }
  | { kind: "email-unverified" }
  | { kind: "reauth" }
  | { kind: "failed"; messageKey: TextKey };

type FailedStart = { status: "already-on" } | { status: "failed"; failure: EnrolmentStartFailure };

export function classifyEnrolmentStartFailure(error: unknown): FailedStart {
  // An error that is not an API error gets null for both, so it ends as "failed" with a message
  // key.
  const { code, status } = isApiError(error) ? error : { code: null, status: null };
  if (code === mfaErrorCodes.alreadyEnabled) return { status: "already-on" };
  return { status: "failed", failure: startFailure() };

  function startFailure(): EnrolmentStartFailure {
    // A 429 goes before the two codes below, whatever code it carries, except for alreadyEnabled,
    // which has returned by now.
    if (status === 429) return { kind: "rate-limited", retryAt: retryAtFromError(error) };
    if (code === mfaErrorCodes.emailUnverified) return { kind: "email-unverified" };
    if (code === mfaErrorCodes.reauthRequired) return { kind: "reauth" };
    return { kind: "failed", messageKey: errorMessageKey(error) };
  }
}

export function isRefusedWith(failure: TwoFactorFailure | null, code: string): boolean {
  return failure?.kind === "refused" && failure.code === code;
}

/** After these no other code helps, and the focus goes to the way on. */
export function isTerminalEnrolmentRefusal(failure: TwoFactorFailure): boolean {
  return (
    isRefusedWith(failure, mfaErrorCodes.enrolmentExpired) ||
    isRefusedWith(failure, mfaErrorCodes.alreadyEnabled)
  );
}
