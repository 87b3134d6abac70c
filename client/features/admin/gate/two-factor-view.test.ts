/*
 * Pins the view for pairs of status and flags, and with them the order of the checks: `held` wins
 * over the status, and `checking` counts only for a session that has passed.
 */
import { expect, test } from "vitest";
import { adminTwoFactorView } from "./two-factor-view";

const off = (reauthRequired: boolean) =>
  ({ status: "ready", state: { status: "off", reauthRequired } }) as const;
const on = (sessionPassed: boolean) =>
  ({ status: "ready", state: { status: "on", recoveryCodesLeft: 10, sessionPassed } }) as const;

test.each([
  [off(false), {}, { view: "set-up" }],
  [off(true), {}, { view: "sign-in-again", reason: "reauth" }],
  [on(false), { checking: true }, { view: "sign-in-again", reason: "session" }],
  [on(true), {}, { view: "sign-in-again", reason: "session" }],
  [on(true), { checking: true }, { view: "waiting" }],
  // The recovery codes are still on screen.
  [on(true), { checking: true, held: true }, { view: "set-up" }],
] as const)("%o with %o shows %o", (status, flags, view) => {
  // Both flags start as false, so a row names only those that it turns on.
  expect(adminTwoFactorView(status, { checking: false, held: false, ...flags })).toEqual(view);
});
