/*
 * Pins down the figures behind the scorecard's trends, dismissal reasons and shares taken back,
 * and the paths its sparklines draw. Each table row holds an input and its exact result, with an
 * eye to missing weeks, ties and empty lists.
 */
import { expect, test } from "vitest";
import { rateTrend, takenBackShare, topDismissReason } from "./card-rates";
import { sparklinePaths } from "./sparkline-paths";

const weeks = (...accepted: (number | null)[]) =>
  accepted.map((rate) => ({ rates: { accepted: rate, dismissed: null, undone: null } }));

// Half points round upwards: 50 to 52.5 gives 3, the way back gives -2. From 40.4 to 40,
// Math.round yields -0, which toEqual tells apart from 0.
test.each([
  [weeks(0.5, 0.525), { value: 0.525, change: 3 }],
  [weeks(0.525, 0.5), { value: 0.5, change: -2 }],
  [weeks(0.4, 0.4), { value: 0.4, change: 0 }],
  [weeks(0.404, 0.4), { value: 0.4, change: 0 }],
  [weeks(0.4, null, 0.6), { value: 0.6, change: null }],
  [weeks(0.4, null), { value: null, change: null }],
  [[], { value: null, change: null }],
])("of %j the trend is %j", (list, trend) => {
  expect(rateTrend(list, "accepted")).toEqual(trend);
});

test.each([
  [0, {}, null],
  [4, { other: 2, already_done: 2 }, { reason: "already_done", share: 0.5 }],
  [3, {}, { reason: "not_relevant", share: 0 }],
])("%d dismissals for %j", (dismissed, dismiss_reasons, top) => {
  expect(topDismissReason({ dismissed, dismiss_reasons })).toEqual(top);
});

test("where nothing was done for users, no part of it was taken back", () => {
  expect(takenBackShare({ done_for_you: 0, undone_done_for_you: 0 })).toBeNull();
  expect(takenBackShare({ done_for_you: 3, undone_done_for_you: 1 })).toBe(0.25);
});

// Five values lie 28.5 apart, (120 - 6) / 4, and 1.2 is drawn at the height of 1.
test.each([
  ["a gap between two lines", [0, 0.5, null, 1, 1.2], ["M3 25 L31.5 14", "M88.5 3 L117 3"], { x: 117, y: 3 }],
  ["a dot for a single week", [0.333], ["M3 17.67 h0"], { x: 3, y: 17.67 }],
  ["no dot at the end of nothing", [0.5, null], ["M3 14 h0"], null],
  ["nothing at all", [], [], null],
])("draws %s", (_, values, paths, last) => {
  expect(sparklinePaths(values)).toEqual({ paths, last });
});
