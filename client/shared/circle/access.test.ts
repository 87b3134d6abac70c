/*
 * Follows a membership record through the whole chain: the schema parses it, the resolver turns it
 * into an access value, and that value is put to the checks for rights, screens, send mode and
 * redirects. The tests share no state, since a helper builds a new access value for each case.
 */
import { expect, test } from "vitest";
import { circleAllows, OWN_CIRCLE_ACCESS, resolveCircleAccess, screenAllows } from "./access";
import { circleMembershipSchema } from "./circles-api";
import { circleRouteRedirect, firstAllowedCirclePath } from "./screens";
import { circleSendMode } from "./send-mode";

/**
 * `more` is spread last, so it can override the defaults, such as `status` or `sends_enabled`. The
 * padded name shows up trimmed in the send mode.
 */
function accessTo(grants: object, more: object = {}) {
  const owner = { name: " Omar ", email: "omar@example.com" };
  const record = {
    id: "cm_1",
    owner,
    preset: "custom",
    status: "active",
    sends_enabled: true,
    grants,
    ...more,
  };
  // Parsing is part of what is tested: it turns `mail: "root"` and each area left out into "off".
  return resolveCircleAccess("cm_1", [circleMembershipSchema.parse(record)]);
}

test("the own space allows everything, an unknown or paused membership nothing", () => {
  expect(resolveCircleAccess(null)).toBe(OWN_CIRCLE_ACCESS);
  expect(circleAllows(OWN_CIRCLE_ACCESS, "owner")).toBe(true);
  // Two ways to the same closed state: no record is found, or a paused one loses its levels
  // although mail was "send". "/feed" is then the fallback, not a screen that is allowed.
  for (const access of [resolveCircleAccess("cm_2", []), accessTo({ mail: "send" }, { status: "paused" })]) {
    expect(screenAllows(access, "mail")).toBe(false);
    expect(firstAllowedCirclePath(access)).toBe("/feed");
  }
});

test.each([
  ["levels that nobody knows read as off", { mail: "root", calendar: 3 }, {}, "absent"],
  ["sending is a right of its own", { mail: "prepare" }, {}, "prepare"],
  ["sending needs the owner's switch", { mail: "send" }, { sends_enabled: false }, "prepare"],
  ["a member sends as the owner", { mail: "send" }, {}, "sendAs"],
])("%s", (_, grants, more, mode) => {
  const access = accessTo(grants, more);
  expect(circleSendMode(access, "mail.write")).toMatchObject({ kind: mode });
  expect(circleAllows(access, "mail.change")).toBe(mode === "sendAs");
});

test("a refused send leaves the member preparing", () => {
  expect(circleSendMode(accessTo({ mail: "send" }), "mail.write", true)).toEqual({
    kind: "prepare",
    ownerName: "Omar",
  });
});

// "/calendars" is sent away because a path has to match by whole segments, not by its first
// letters. Null means that the member stays.
test.each([
  ["/mail", "/calendar"],
  ["/calendar/week", null],
  ["/calendars", "/calendar"],
  ["/settings/security", null],
  ["/storage", "/calendar"],
  ["/meetings/1", "/calendar"],
])("a member who may see the calendar alone and opens %s goes to %s", (path, target) => {
  expect(circleRouteRedirect(accessTo({ calendar: "view" }), path)).toBe(target);
});

test("a member whom nothing is open to stays on the feed", () => {
  // On the fallback itself the answer must be null, or the member would be redirected to where
  // they already are.
  expect(circleRouteRedirect(accessTo({}), "/mail")).toBe("/feed");
  expect(circleRouteRedirect(accessTo({}), "/feed")).toBeNull();
});
