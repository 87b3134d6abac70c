/*
 * Sorts a failed address confirmation into a kind and gives that kind its text. The error code
 * decides first, then the HTTP status, and what neither map knows is a service error.
 */
import { isApiError } from "~/client/api/errors";
import type { TextKey } from "~/client/i18n/catalogue";

type VerifyFailure = "invalid" | "expired" | "used" | "rate-limited" | "offline" | "service-error";

/**
 * A kind added to VerifyFailure doesn't compile until it has a text here.
 */
export const VERIFY_FAILURE_TEXTS = {
  invalid: "auth:verifyEmail.invalidDescription",
  expired: "auth:verifyEmail.expiredDescription",
  used: "auth:verifyEmail.usedDescription",
  offline: "auth:verifyEmail.offlineDescription",
  "rate-limited": "auth:verifyEmail.rateLimitedDescription",
  "service-error": "auth:verifyEmail.serviceErrorDescription",
} satisfies Record<VerifyFailure, TextKey>;

const failureByCode = new Map<string, VerifyFailure>([
  ["verification_code_invalid", "invalid"],
  ["email_verification_token_invalid", "invalid"],
  ["verification_code_expired", "expired"],
  ["email_verification_token_expired", "expired"],
  ["verification_code_used", "used"],
  ["email_verification_token_used", "used"],
  ["rate_limited", "rate-limited"],
  ["email_verification_rate_limited", "rate-limited"],
  ["network_error", "offline"],
]);

const failureByStatus = new Map<number, VerifyFailure>([
  [429, "rate-limited"],
  [422, "invalid"],
]);

export function classifyVerifyFailure(error: unknown): VerifyFailure {
  if (!isApiError(error)) return "service-error";
  // Status 422 with verification_code_expired gives "expired"; 422 with an unlisted code falls
  // through to "invalid", and 500 with such a code to "service-error".
  return failureByCode.get(error.code) ?? failureByStatus.get(error.status) ?? "service-error";
}
