/*
 * Runs changes of cached records against the shapes an answer may have, and checks which query
 * keys a change concerns. One pair of records and three changes serve both tests: one for a single
 * record, one that removes it, and one without an identifier.
 */
import { expect, test } from "vitest";
import { isAbout, withChange } from "./cached-records";

const one = { id: "1", done: false };
const two = { id: "2", done: false };
const done = { path: "/v1/tasks", id: "1", change: { done: true } };
const gone = { path: "/v1/tasks", id: "1", change: null };
/**
 * Without `id` and `where` no field is compared, so every item matches.
 */
const allDone = { path: "/v1/tasks", change: { done: true } };

// Each row holds a label, the change, the answer before and the answer after. A record with both
// `id` and `items` counts as a record, so its own items stay untouched. A removed record that is
// itself the answer stays, since null only takes items out of lists.
test.each([
  ["a list", done, [one, two], [{ ...one, done: true }, two]],
  ["a list that loses it", gone, [one, two], [two]],
  ["a page", done, { items: [one], next: "x" }, { items: [{ ...one, done: true }], next: "x" }],
  [
    "pages",
    gone,
    { pages: [{ items: [one] }, { items: [two] }] },
    { pages: [{ items: [] }, { items: [two] }] },
  ],
  ["the record itself", done, { ...one, items: [one] }, { ...one, items: [one], done: true }],
  ["the record that is gone", gone, one, one],
  ["another record", done, two, two],
  [
    "every item",
    allDone,
    [one, two],
    [
      { ...one, done: true },
      { ...two, done: true },
    ],
  ],
  [
    "every item of a kind",
    { ...allDone, where: { kind: "new" } },
    [one, { ...two, kind: "new" }],
    [one, { id: "2", kind: "new", done: true }],
  ],
  ["an empty answer", done, null, null],
])("a change in %s", (_, change, answer, changed) => {
  expect(withChange<unknown>(answer, change)).toEqual(changed);
});

test("a record is looked for at its path and below, all that a path gives only there", () => {
  const keys = [["/v1/tasks", { limit: 9 }], ["infinite", "/v1/tasks"], ["/v1/tasks/1"], ["/v1/tasks-old"]];
  expect(keys.map((key) => isAbout(done, key))).toEqual([true, true, true, false]);
  // Without an `id` the path must match exactly, so "/v1/tasks/1" drops out.
  expect(keys.map((key) => isAbout(allDone, key))).toEqual([true, true, false, false]);
});
