/*
 * Checks the sorting of failures by step, status and code, and the units of the countdown at their
 * limits.
 */
import { expect, it } from "vitest";
import { ApiError } from "~/client/api/errors";
import { countdownText } from "./countdown-text";
import { classifyDeletionFailure, type DeletionStep } from "./deletion-failure";

// The same limit can count differently: "rate_limited" isn't the limit code for sending, so it is
// "refused", while a plain http_429 is a limit in the password step.
it.each<[DeletionStep, number, string, string]>([
  ["send", 0, "network_error", "offline"],
  ["send", 0, "timeout", "failed"],
  ["send", 403, "email_not_verified", "unverified"],
  ["send", 429, "deletion_code_rate_limited", "rate-limited"],
  ["send", 429, "rate_limited", "refused"],
  ["code", 422, "http_422", "invalid"],
  ["code", 410, "deletion_code_expired", "expired"],
  ["code", 409, "deletion_source_still_linked", "failed"],
  ["code", 403, "banned", "banned"],
  ["password", 403, "http_403", "wrong-password"],
  ["password", 429, "http_429", "rate-limited"],
  ["password", 503, "http_503", "failed"],
])("while the step is %s, %i with %s counts as %s", (step, status, code, kind) => {
  expect(classifyDeletionFailure(step, new ApiError(status, "", null, { code })).kind).toBe(kind);
});

// Each limit still belongs to the smaller unit, and one second more rounds up: 61 seconds become 2
// minutes, 3601 become 2 hours.
it.each([
  [60, { seconds: 60 }],
  [61, { count: 2 }],
  [3600, { count: 60 }],
  [3601, { count: 2 }],
])("a wait of %i seconds reads in the unit that fits", (seconds, values) => {
  expect(countdownText("retry", seconds)[1]).toEqual(values);
});
