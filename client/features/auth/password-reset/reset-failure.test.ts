/*
 * Pins which hint wins when classifyResetFailure gets an error code, a named field and an HTTP
 * status.
 */
import { expect, it } from "vitest";
import { ApiError } from "~/client/api/errors";
import { classifyResetFailure } from "./reset-failure";

const naming = (field: string) => ({ errors: [{ loc: ["body", field] }] });

// In the first three rows the code contradicts the rest: 409 alone would mean "used", yet the
// expired code wins.
it.each([
  [409, "password_reset_token_expired", null, "expired"],
  [422, "invalid_reset_token", naming("new_password"), "invalid"],
  [409, "password_reused", null, "password-policy"],
  [400, undefined, null, "invalid"],
  [404, undefined, null, "invalid"],
  [409, undefined, null, "used"],
  [410, undefined, null, "expired"],
  [422, undefined, naming("new_password"), "password-policy"],
  [422, undefined, naming("token"), "retryable"],
  [422, undefined, null, "expired"],
  [429, undefined, null, "retryable"],
  [0, "network_error", null, "retryable"],
])("status %i with code %s and body %j: %s", (status, code, body, outcome) => {
  const failure = classifyResetFailure(new ApiError(status, "", body, { code }));
  // Terminal failures are compared by status, others by kind, so one column covers both shapes.
  expect(failure.kind === "terminal" ? failure.status : failure.kind).toBe(outcome);
});
