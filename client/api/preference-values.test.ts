import { expect, it } from "vitest";
import {
  parseUserPreferences,
  QUIET_START_CHOICES,
  withCurrentChoice,
  withPushKinds,
} from "./preference-values";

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

it("keeps notification kinds that it doesn't know when the user changes another", () => {
  expect(withPushKinds(["watch", "approval"], ["digest", "hologram"])).toEqual([
    "approval",
    "watch",
    "hologram",
  ]);
});

it("offers a stored time among the fixed ones", () => {
  expect(withCurrentChoice(QUIET_START_CHOICES, "22:00")).toBe(QUIET_START_CHOICES);
  expect(withCurrentChoice(QUIET_START_CHOICES, "18:30").slice(0, 4)).toEqual([
    "00:00",
    "01:00",
    "18:30",
    "19:00",
  ]);
});
