/*
 * Checks how a refused sign-in is read, how long to wait before another attempt and when to renew
 * a session. The functions are pure, so no timer or request is needed.
 */
import { expect, it } from "vitest";
import { ApiError } from "~/client/api/errors";
import { renewDelay, signInFailure, signInRetryDelay } from "./sign-in-failure";

it.each([
  [0, "network_error", "network"],
  [401, "telegram_data_expired", "invalid"],
  [403, "account_blocked", "banned"],
  [409, "telegram_link_ambiguous", "ambiguous"],
  [429, "rate_limited", "rate-limited"],
  [502, "http_502", "unavailable"],
])("a refusal with %i %s reads as %s", (status, code, reason) => {
  expect(signInFailure(new ApiError(status, "", null, { code }), false)).toEqual({
    status: "failed",
    reason,
  });
});

it("tells a session that has ended from one that never began, and who isn't linked", () => {
  expect(signInFailure(new ApiError(401, "", null), true)).toEqual({ status: "failed", reason: "expired" });
  // The code counts before the status here: a 403 with any other code reads as "banned".
  const unlinked = new ApiError(403, "", null, { code: "telegram_not_linked" });
  expect(signInFailure(unlinked, true)).toEqual({ status: "not-linked" });
});

// The waits are those of attempts 0, 1 and 2. Without a hint they double from 1000 ms; a hint of 0
// is a real hint and means no wait. 11 seconds exceed the limit of 10, and a 503 isn't tried again
// at all.
it.each([
  [429, null, [1000, 2000, null]],
  [429, 0, [0, 0, null]],
  [429, 10, [10_000, 10_000, null]],
  [429, 11, [null]],
  [503, 1, [null]],
])("after %i with a hint of %s seconds it waits %j", (status, retryAfterSeconds, waits) => {
  const error = new ApiError(status, "", null, { retryAfterSeconds });
  expect(waits.map((_, attempt) => signInRetryDelay(error, attempt))).toEqual(waits);
});

it("renews a minute before the end, but never at once, as a timer of more than 24.8 days would", () => {
  // 30 seconds less the minute would be negative, so the floor of 5000 ms holds; 40 days exceed
  // the longest timer and are cut to it.
  expect([3600, 30, 40 * 86_400].map(renewDelay)).toEqual([3_540_000, 5000, 2_147_483_647]);
});
