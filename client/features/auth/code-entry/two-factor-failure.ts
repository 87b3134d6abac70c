import { apiErrorKey, errorMessageKey } from "~/client/api/error-texts";
import { isApiError, retryAtFromError } from "~/client/api/errors";
import type { TextKey } from "~/client/i18n/catalogue";
import { mfaErrorCodes, type TwoFactorKind, wrongCodeKey } from "~/client/shared/step-up/two-factor";

/** Why a code did not do its work. */
export type TwoFactorFailure =
  /** The time of the next try is null where the service named none. */
  | { kind: "rate-limited"; retryAt: number | null }
  /** The sign-in that asked for the code, or the session, is no longer valid. */
  | { kind: "expired" }
  | { kind: "wrong-code" }
  | { kind: "unavailable"; messageKey: TextKey }
  | { kind: "refused"; code: string | null; messageKey: TextKey };

export function classifyTwoFactorFailure(error: unknown, now = Date.now()): TwoFactorFailure {
  if (!isApiError(error)) return { kind: "refused", code: null, messageKey: errorMessageKey(error) };
  const { status, code } = error;
  if (status === 429) return { kind: "rate-limited", retryAt: retryAtFromError(error, now) };
  if (code === mfaErrorCodes.challengeInvalid || status === 401) return { kind: "expired" };
  if (code === mfaErrorCodes.codeInvalid || status === 422) return { kind: "wrong-code" };
  const messageKey = apiErrorKey(error);
  if (status === 0 || status >= 500) return { kind: "unavailable", messageKey };
  return { kind: "refused", code, messageKey };
}

export function twoFactorFailureKey(failure: TwoFactorFailure, kind: TwoFactorKind): TextKey {
  switch (failure.kind) {
    case "expired":
      return "errors:api.unauthorized";
    case "wrong-code":
      return wrongCodeKey(kind);
    case "rate-limited":
      return failure.retryAt === null ? "auth:twoFactor.rateLimitedUnknown" : "auth:twoFactor.rateLimited";
    default:
      return failure.messageKey;
  }
}
