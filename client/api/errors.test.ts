/*
 * Pins down how an `ApiError` is read: which code a failed body yields, when a request may be
 * tried again, which form field was refused and which text key the user gets. The tables mix
 * ordinary answers with malformed ones, which have to end in a fallback or null.
 */
import { expect, it } from "vitest";
import { apiErrorKey } from "./error-texts";
import { ApiError, apiErrorHasField, errorCodeFromBody, parseRetryAfter, retryAtFromError } from "./errors";

it.each([
  [{ code: "circle_full", type: "other_type" }, 409, "circle_full"],
  [{ code: "", type: "quota_exceeded" }, 409, "quota_exceeded"],
  [{ type: "about:blank", title: "rate_limited" }, 429, "rate_limited"],
  [{ type: "about:blank", title: "Not Found" }, 404, "http_404"],
  [{ title: "forbidden" }, 403, "http_403"],
  [null, 500, "http_500"],
])("the body %j of a failed answer has its code", (body, status, code) => {
  expect(errorCodeFromBody(body, status)).toBe(code);
});

it.each([
  [" 120 ", 120],
  ["0", 0],
  ["1.5", null],
  ["-1", null],
  ["999999999999", null],
  ["Wed, 21 Oct 2026 07:28:00 GMT", null],
  [null, null],
])("reads the retry hint %j", (header, seconds) => {
  expect(parseRetryAfter(header)).toBe(seconds);
});

it("goes by the header before the body when it tells when to try again", () => {
  const body = { retry_after: 5 };
  // The header gives 1000 + 30 × 1000 = 31,000; the body's 5 seconds alone give 6000.
  expect(retryAtFromError(new ApiError(429, "", body, { retryAfterSeconds: 30 }), 1000)).toBe(31_000);
  expect(retryAtFromError(new ApiError(429, "", body), 1000)).toBe(6000);
  expect(retryAtFromError(new ApiError(429, "", { retry_after: -5 }), 1000)).toBeNull();
});

it("finds a refused field, whatever else the body lists", () => {
  // An item counts if its `loc` is an array. The string "email" has to be dropped first, since
  // `includes` would match on it too.
  const error = new ApiError(422, "", { errors: ["text", { loc: "email" }, { loc: ["body", "password"] }] });
  expect(apiErrorHasField(error, "password")).toBe(true);
  expect(apiErrorHasField(error, "email")).toBe(false);
});

// "toString" and "constructor" are inherited by plain objects and must not pass for known names.
it.each([
  ["quota_exceeded", { resource: "media_bytes" }, "errors:api.quota.mediaBytes"],
  ["quota_exceeded", { resource: "toString" }, "errors:api.quotaExceeded"],
  ["holiday_not_a_plan", null, "errors:api.holiday.notAPlan"],
  ["constructor", null, "errors:common.unexpected"],
])("shows %s with the body %j as %s", (code, body, key) => {
  expect(apiErrorKey(new ApiError(409, "", body, { code }))).toBe(key);
});
