/*
 * Tables of cases for four pure rules of signing in: where a profile lands, how a provider's
 * return is read, which typed codes count, and how a wait is named.
 */
import { expect, it } from "vitest";
import type { Profile } from "~/client/api/me";
import { retryInUnit, twoFactorCodeSchema } from "~/client/shared/step-up/two-factor";
import { landingRouteFor } from "./landing";
import { parseOAuthCallback } from "./social-return";

/**
 * Has no display_name, so each row below adds the one it needs.
 */
const profile: Profile = { id: "a", email: "a@example.com", email_verified: true, has_password: true };

// The order of the checks matters: an unverified address wins although a name is set, and a name
// of blanks counts as none.
it.each([
  [null, "/auth/login"],
  [{ ...profile, email_verified: false, display_name: "Ann" }, "/auth/verify-email"],
  [{ ...profile, display_name: "  " }, "/auth/name"],
  [{ ...profile, display_name: "Ann" }, "/chat"],
])("%j belongs at %s", (who, route) => {
  expect(landingRouteFor(who)).toBe(route);
});

// The leading # is optional. An error outranks a code that came with it, and only the invite error
// here keeps its reason. A code of 1025 characters is refused.
it.each([
  ["#code=C&provider=google", { status: "code", code: "C", provider: "google" }],
  ["code=C&provider=other", { status: "error" }],
  [`code=${"c".repeat(1025)}&provider=google`, { status: "error" }],
  ["error=invite_invalid&code=C&provider=google", { status: "error", reason: "invite_invalid" }],
  ["error=access_denied", { status: "error" }],
  ["", { status: "error" }],
])("the provider's return %s reads as %j", (fragment, result) => {
  expect(parseOAuthCallback(fragment)).toEqual(result);
});

// Digits of another script become ASCII ones. A recovery code loses its separators but keeps its
// case; the last row leaves 15 characters, so parsing fails and data is undefined.
it.each([
  [{ kind: "totp", code: "123 456" }, "123456"],
  [{ kind: "totp", code: "١٢٣٤٥٦" }, "123456"],
  [{ kind: "totp", code: "12345" }, undefined],
  [{ kind: "recovery", code: "ab12-CD34 ef56-gh78" }, "ab12CD34ef56gh78"],
  [{ kind: "recovery", code: "ab12-cd34-ef56-gh7" }, undefined],
])("the typed code %j counts as %s", (form, code) => {
  expect(twoFactorCodeSchema.safeParse(form).data?.code).toBe(code);
});

// Counts round up, so nobody is told too short a wait: 61 / 60 gives 2 minutes and 3601 / 3600
// gives 2 hours.
it.each([
  [59, "seconds", 59],
  [61, "minutes", 2],
  [3600, "hours", 1],
  [3601, "hours", 2],
])("a wait of %i seconds is named in %s", (seconds, unit, count) => {
  expect(retryInUnit(seconds)).toEqual({ key: `auth:twoFactor.retryIn.${unit}`, count });
});
