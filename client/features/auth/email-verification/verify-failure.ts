import { isApiError, retryAtFromHeader } from "~/client/api/errors";
import type { TextKey } from "~/client/i18n/catalogue";

export type VerifyFailure =
  | { status: "invalid" | "expired" | "used" | "offline" | "service-error" }
  /** The end of the wait is null where the service named none. */
  | { status: "rate-limited"; cooldownEndsAt: number | null };

export const VERIFY_FAILURE_TEXTS = {
  invalid: "auth:verifyEmail.invalidDescription",
  expired: "auth:verifyEmail.expiredDescription",
  used: "auth:verifyEmail.usedDescription",
  offline: "auth:verifyEmail.offlineDescription",
  "rate-limited": "auth:verifyEmail.rateLimitedDescription",
  "service-error": "auth:verifyEmail.serviceErrorDescription",
} satisfies Record<VerifyFailure["status"], TextKey>;

const statusByCode = new Map<string, VerifyFailure["status"]>([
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

const statusByHttpStatus = new Map<number, VerifyFailure["status"]>([
  [429, "rate-limited"],
  [422, "invalid"],
]);

export function classifyVerifyFailure(error: unknown, now = Date.now()): VerifyFailure {
  if (!isApiError(error)) return { status: "service-error" };
  const status = statusByCode.get(error.code) ?? statusByHttpStatus.get(error.status) ?? "service-error";
  return status === "rate-limited" ? { status, cooldownEndsAt: retryAtFromHeader(error, now) } : { status };
}
