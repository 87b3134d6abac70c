/*
 * Checks that proposals and tasks are merged in the order of their stages, filtered by what is
 * shown and searched for, and sorted into categories. One list serves all the filter cases, which
 * compare names alone.
 */
import { expect, test } from "vitest";
import type { Proposal } from "~/client/features/proposals/proposals-api";
import type { Task } from "../task/task";
import { type FeedItem, feedCategory, filterFeedItems, mergeFeedItems } from "./feed-items";

/**
 * The cast lets a fixture hold just the fields that the tested functions read.
 */
const proposal = (id: string, fields: Partial<Proposal>) =>
  ({ id, completed: false, title: id, ...fields }) as Proposal;
const task = (id: string, fields: Partial<Task>) =>
  ({ id, title: id, priority: "low", progress: 10, ...fields }) as Task;
/**
 * Takes off the prefix that merging puts before the id: "proposal-new" becomes "new".
 */
const names = (items: readonly FeedItem[]) => items.map(({ key }) => key.replace(/^\w+-/, ""));

/**
 * Given out of stage order, so that the expected lists prove the sorting. "dismissed" has no stage
 * and appears in no row below.
 */
const items = mergeFeedItems(
  [
    proposal("accepted", { state: "accepted" }),
    proposal("new", { state: "new", kind: "bill" }),
    proposal("dismissed", { state: "dismissed" }),
    proposal("completed", { state: "accepted", completed: true }),
  ],
  [
    task("running", { priority: "high" }),
    task("Ёлка", { tags: ["awaiting"], priority: "high" }),
    task("stopped", { tags: ["cancelled"] }),
    task("failed", { tags: ["error"] }),
  ],
);

// The last search differs from its title by a leading space, by case and by е for ё, and must
// still find it.
test.each([
  ["all", {}, ["new", "Ёлка", "accepted", "running", "failed"]],
  ["awaiting", {}, ["new", "Ёлка"]],
  ["done", {}, ["completed", "stopped"]],
  ["all", { priority: "high" }, ["Ёлка", "running"]],
  ["all", { q: " елка" }, ["Ёлка"]],
] as const)("%s with %o lists what fits", (show, search, expected) => {
  expect(names(filterFeedItems(items, show, search))).toEqual(expected);
});

test("a kind without a column of its own stands among tasks and events", () => {
  const categoryOf = (kind: string) =>
    feedCategory(mergeFeedItems([proposal("x", { state: "new", kind })], [])[0] as FeedItem);
  expect(["bill", "no_reply", "deadline", "brand_new"].map(categoryOf)).toEqual([
    "payments",
    "unanswered",
    "promises",
    "tasksEvents",
  ]);
});
