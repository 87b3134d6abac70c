/*
 * Checks how stored preferences are read, and how a changed kind or a stored time fits in with the
 * known choices.
 */
import { expect, it } from "vitest";
import {
  PUSH_KINDS,
  parseUserPreferences,
  QUIET_START_CHOICES,
  withCurrentChoice,
  withPushKind,
} from "./preference-values";

// A number in a string isn't converted, and prayers take the fixed order. The cap of 99 is clamped
// to 20 instead of falling back to 5.
it.each([
  ["meeting_prep_minutes", 45, 30],
  ["meeting_prep_minutes", "15", 30],
  ["meeting_prep_minutes", 15, 15],
  ["proactive_prayer_protect", ["isha", "fajr", "brunch"], ["fajr", "isha"]],
  ["proactive_daily_cap", 99, 20],
  ["proactive_level_replies", "auto", "prepare"],
  ["proactive_level_promises", "auto", "auto"],
  ["travel_mode", "metro", "public_transport"],
  ["travel_mode", "camel", "car"],
  ["digest_time", "8:00", undefined],
  ["push_kinds", ["digest", "hologram", 7], ["digest", "hologram"]],
  ["a_newer_one", { any: "value" }, { any: "value" }],
])("reads %s stored as %j as %j", (name, stored, value) => {
  expect(parseUserPreferences({ [name]: stored })[name]).toEqual(value);
});

it("reads an answer that is no object as all defaults", () => {
  expect(parseUserPreferences("<html>")).toEqual(parseUserPreferences({}));
});

// Known kinds come first in their fixed order, unknown ones last. With nothing stored every kind
// is on, so turning one on changes nothing, while turning one off writes out the rest.
it.each([
  [["digest", "hologram"], true, ["digest", "watch", "hologram"]],
  [["digest", "watch", "hologram"], false, ["digest", "hologram"]],
  [undefined, true, undefined],
  [undefined, false, PUSH_KINDS.filter((kind) => kind !== "watch")],
])("changes one kind among %j and keeps those that it doesn't know", (push_kinds, isOn, changed) => {
  expect(withPushKind("watch", isOn)(parseUserPreferences({ push_kinds })).push_kinds).toEqual(changed);
});

it("offers a stored time among the fixed ones", () => {
  expect(withCurrentChoice(QUIET_START_CHOICES, "22:00")).toBe(QUIET_START_CHOICES);
  // Sorting goes by text, so the times after midnight move to the front.
  expect(withCurrentChoice(QUIET_START_CHOICES, "18:30").slice(0, 4)).toEqual([
    "00:00",
    "01:00",
    "18:30",
    "19:00",
  ]);
});
