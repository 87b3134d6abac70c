/*
 * Decides what a failed password reset means: a dead link, a password that was turned down, or
 * something worth another try. A known error code outranks the HTTP status, and a bare 422 is
 * settled by the fields it names.
 */
import { apiErrorKey, errorMessageKey } from "~/client/api/error-texts";
import { apiErrorHasField, apiValidationErrors, isApiError } from "~/client/api/errors";
import type { TextKey } from "~/client/i18n/catalogue";

/** How a reset link can be past use. */
export type DeadLinkStatus = "invalid" | "expired" | "used";

type ResetFailure =
  | { kind: "terminal"; status: DeadLinkStatus }
  | { kind: "password-policy" | "retryable"; messageKey: TextKey };

/**
 * Searched in this order, though no code stands in two lists.
 */
const outcomes = ["invalid", "expired", "used", "password-policy"] as const;

const RESET_TOKEN_ERROR_CODES: Readonly<Record<(typeof outcomes)[number], readonly string[]>> = {
  invalid: ["invalid_reset_token", "reset_token_invalid", "password_reset_token_invalid"],
  expired: ["reset_token_expired", "password_reset_token_expired"],
  used: ["reset_token_used", "reset_token_already_used", "password_reset_token_used"],
  "password-policy": ["password_policy_violation", "weak_password", "password_reused"],
};

const deadLinkByHttpStatus: Readonly<Record<number, DeadLinkStatus>> = {
  400: "invalid",
  404: "invalid",
  409: "used",
  410: "expired",
};

export function classifyResetFailure(error: unknown): ResetFailure {
  if (!isApiError(error)) return { kind: "retryable", messageKey: errorMessageKey(error) };
  const { status: httpStatus, code } = error;
  const named = outcomes.find((outcome) => RESET_TOKEN_ERROR_CODES[outcome].includes(code));
  if (named === "password-policy") return { kind: named, messageKey: apiErrorKey(error) };
  // Without a known code, 410 gives "expired", while 500 has no entry and goes on as undefined.
  const status = named ?? deadLinkByHttpStatus[httpStatus];
  if (status) return { kind: "terminal", status };
  if (httpStatus !== 422) return { kind: "retryable", messageKey: apiErrorKey(error) };
  // A 422 naming new_password is about the password, so the link stays usable.
  if (apiErrorHasField(error, "new_password")) {
    return { kind: "password-policy", messageKey: "errors:api.passwordPolicy" };
  }
  // A 422 naming other fields can be retried; one naming none counts as an expired link.
  return apiValidationErrors(error).length > 0
    ? { kind: "retryable", messageKey: apiErrorKey(error) }
    : { kind: "terminal", status: "expired" };
}
