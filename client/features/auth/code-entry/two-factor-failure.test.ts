/*
 * Pins how an ApiError's status and code map to a kind of failure, and how the next try is timed.
 */
import { expect, it } from "vitest";
import { ApiError } from "~/client/api/errors";
import { classifyTwoFactorFailure } from "./two-factor-failure";

// The first two rows share a code: the statuses 429 and 401 outrank it. Status 0 counts as
// unavailable, like a 503.
it.each([
  [429, "mfa_code_invalid", "rate-limited"],
  [401, "mfa_code_invalid", "expired"],
  [400, "mfa_challenge_invalid", "expired"],
  [422, "anything", "wrong-code"],
  [503, "http_503", "unavailable"],
  [0, "network_error", "unavailable"],
  [409, "mfa_not_enabled", "refused"],
])("a refusal with %i and %s is %s", (status, code, kind) => {
  expect(classifyTwoFactorFailure(new ApiError(status, "", null, { code })).kind).toBe(kind);
});

it("names the time of the next try by header or body, where the service gave one", () => {
  // The clock is fixed at 1000 ms, so 90 seconds gives 1000 + 90,000 = 91,000.
  const limited = (body: unknown, retryAfterSeconds?: number) =>
    classifyTwoFactorFailure(new ApiError(429, "", body, { retryAfterSeconds }), 1000);
  expect(limited(null, 90)).toMatchObject({ retryAt: 91_000 });
  expect(limited({ retry_after: 5 })).toMatchObject({ retryAt: 6000 });
  expect(limited(null)).toMatchObject({ retryAt: null });
});
