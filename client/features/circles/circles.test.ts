/*
 * Checks the rules behind the owner's view: how the activity log folds into bursts, which text a
 * log line gets, how touched levels merge with those a person has, and which addresses an invite
 * accepts. The log cases give times as minutes before one fixed moment, so they don't depend on
 * the clock.
 */
import { expect, test } from "vitest";
import { presetGrants, presetOf } from "~/client/shared/circle/levels";
import { type CircleActivityItem, changedAccess } from "./circle-api";
import { circleInviteSchema, presetChoice, withLevel } from "./owner/access-form";
import { activityLineKey, foldCircleActivity } from "./owner/activity-folds";

const newest = Date.parse("2026-10-14T10:00:00Z");

/**
 * A larger number of minutes is an older item, so ascending numbers give a log with the newest
 * first. The defaults are overridden by what a case passes in.
 */
function activity(minutes: number, more: Partial<CircleActivityItem> = {}): CircleActivityItem {
  const at = new Date(newest - minutes * 60_000).toISOString();
  const sent = { area: "mail", verb: "sent", action: "mail.send" } as const;
  return { id: `${minutes}`, member_name: "Lina", at, summary: "", ...sent, ...more };
}

const added = { area: "calendar", verb: "added" } as const;

/**
 * A bare number is a default item of that age; a pair also changes some of its fields.
 */
type Line = number | readonly [minutes: number, more: Partial<CircleActivityItem>];

// The last column holds the sizes of the entries in order. A burst needs six items within ten
// minutes of its newest. With 0, 6, 7, 8, 9, 11, 12 the window from 0 holds just five, so 0 stands
// alone, and the window from 6 holds the other six. The limit itself still counts: 10 joins the
// burst of 0, while 10.1 doesn't.
test.each<[string, Line[], number[]]>([
  ["six changes are a burst, whatever they change", [0, 1, 2, 3, 4, [5, added]], [6]],
  ["five are not", [0, 1, 2, 3, 4], [1, 1, 1, 1, 1]],
  ["a burst begins where it is full", [0, 6, 7, 8, 9, 11, 12], [1, 6]],
  ["what is too old stands alone", [0, 1, 2, 3, 4, 10, 10.1], [6, 1]],
  ["somebody else ends it", [0, 1, 2, [3, { member_name: "Karim" }], 4, 5, 6], [1, 1, 1, 1, 1, 1, 1]],
  [
    "so does what isn't done as the owner",
    [0, 1, 2, [3, { verb: "edited" }], 4, 5, 6],
    [1, 1, 1, 1, 1, 1, 1],
  ],
  ["a time that can't be read doesn't", [0, 1, 2, [3, { at: "soon" }], 4, 5], [6]],
])("%s", (_, lines, sizes) => {
  const log = lines.map((line) => (typeof line === "number" ? activity(line) : activity(...line)));
  const entries = foldCircleActivity(log);
  // An entry without a burst is a single item and counts as one.
  expect(entries.map(({ burst }) => burst?.length ?? 1)).toEqual(sizes);
});

// A null area means the membership itself, so its change reads as changed access. Among messengers
// the action decides as well: an archived dialog gets the text for chats, an edit the general one.
test.each([
  [{ area: null, verb: "changed" }, "activity.verbs.accessChanged"],
  [{ area: "memory", verb: "changed" }, "activity.verbs.changed"],
  [{ area: "calendar", verb: "added" }, "activity.sends.calendar.added"],
  [
    { area: "messengers", verb: "changed", action: "telegram.dialog.archive" },
    "activity.sends.messengers.chat",
  ],
  [{ area: "messengers", verb: "changed", action: "telegram.edit" }, "activity.sends.messengers.changed"],
  [{ area: "mail", verb: "changed", action: "mail.read" }, "activity.sends.mail.changed"],
] as const)("%j reads %s", (item, key) => {
  expect(activityLineKey(activity(0, item))).toBe(key);
});

test("a level set by hand leaves the others as they are by now, and a preset takes all of them", () => {
  // Mail is off against the family preset, which shows whether the levels kept are the person's
  // own or the preset's.
  const now = { preset: "family", grants: { ...presetGrants("family"), mail: "off" } } as const;
  const byHand = withLevel({}, "calendar", "send");
  expect(changedAccess(now, byHand)).toEqual({
    preset: "custom",
    grants: { ...now.grants, calendar: "send" },
  });
  // Here the preset was picked first, so its levels replace all the present ones before calendar
  // is set on top.
  const afterPreset = withLevel(presetChoice("assistant"), "calendar", "send");
  const assistant = presetGrants("assistant");
  expect(changedAccess(now, afterPreset).grants).toEqual({ ...assistant, calendar: "send" });
});

test("levels that aren't those of their preset were chosen by hand", () => {
  const assistant = presetGrants("assistant");
  expect(presetOf("assistant", assistant)).toBe("assistant");
  expect(presetOf("assistant", { ...assistant, mail: "off" })).toBe("custom");
});

test("an invite goes to one address of bearable length", () => {
  // The long address has 251 characters, and 259 with the ending added below, where it must be
  // refused. Its labels stay within the 63 that DNS allows, so the total length is what counts.
  const isValid = (email: string) => circleInviteSchema.safeParse({ email }).success;
  const long = `${"a".repeat(60)}@${"b".repeat(60)}.${"c".repeat(60)}.${"d".repeat(60)}.example`;
  expect([" yusuf@example.com ", "yusuf", `${long}.example`].map(isValid)).toEqual([true, false, false]);
});
