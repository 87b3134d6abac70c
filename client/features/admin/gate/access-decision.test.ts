/*
 * Runs every error through both the gate decision and the retry rule, so that what somebody is
 * shown and whether the service is asked again stay in step.
 */
import { expect, test } from "vitest";
import { ApiError, networkError } from "~/client/api/errors";
import { adminAccessDecision, adminMeRetry } from "./access-decision";

const refusal = (status: number, code?: string) => new ApiError(status, "", null, code ? { code } : {});

test.each([
  [refusal(401), "signed-out", false],
  [refusal(403), "not-admin", false],
  [refusal(403, "admin_required"), "not-admin", false],
  [refusal(403, "admin_mfa_required"), "needs-two-factor", false],
  [refusal(403, "email_not_verified"), "unavailable", false],
  [refusal(500), "unavailable", true],
  [networkError(), "unavailable", true],
  [new TypeError("no answer of the service"), "unavailable", true],
])("%s: %s", (error, decision, isAskedAgain) => {
  expect(adminAccessDecision("error", error)).toBe(decision);
  expect(adminMeRetry(0, error)).toBe(isAskedAgain);
  // One failure uses up the default number of retries, so even an outage isn't asked a third time.
  expect(adminMeRetry(1, error)).toBe(false);
});
