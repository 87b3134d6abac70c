/*
 * Checks when copiesToRemove names the copies and when it gives null, and how calendarCopiesWhere
 * sums up their providers.
 */
import { expect, test } from "vitest";
import { calendarCopiesWhere, copiesToRemove } from "./copies";

/**
 * Deals the providers out in turn: 4 copies of "google" and "outlook" alternate between the two.
 */
const copiesIn = (count: number, ...providers: string[]) =>
  Array.from({ length: count }, (_, index) => ({
    id: String(index),
    provider: providers[index % providers.length] ?? "",
    title: "",
    start: null,
  }));

// A result of null has no length, so undefined here means that no ids are named.
test.each([
  { listed: 5, total: 5, named: 5 },
  { listed: 1000, total: 1000, named: 1000 },
  { listed: 1200, total: 1200, named: undefined },
  { listed: 100, total: 140, named: undefined },
])("of $total copies, $listed listed, all are removed", ({ listed, total, named }) => {
  expect(copiesToRemove({ items: copiesIn(listed, "google"), total })?.length).toBe(named);
});

test.each([
  [["google"], "google"],
  [["outlook", "unknown"], "outlook"],
  [["google", "outlook"], "mixed"],
  [["unknown"], "mixed"],
])("copies in %j are said to be in: %s", (providers, where) => {
  expect(calendarCopiesWhere({ items: copiesIn(4, ...providers), total: 4 })).toBe(where);
});
