/*
 * Checks, against a fixed clock, which text buildDigest picks as the briefing, how it orders and
 * cuts the list, and how digestSize adds up the rest.
 */
import { expect, test } from "vitest";
import type { Task } from "../task/task";
import { buildDigest, digestSize } from "./digest";

const now = new Date("2026-10-14T10:20:00+04:00");
const task = (id: string, fields: Partial<Task>) =>
  ({ id, title: id, tags: [], progress: 10, ...fields }) as Task;
const digestText = (id: string, created_at: string) =>
  task(id, { tags: ["digest"], summary: id, created_at, progress: 100 });

test("the latest text of today sums it up, whatever offset its time has, and the others are told like any task", () => {
  const { briefing, doneCount } = buildDigest(
    [
      digestText("early", "2026-10-14T08:30:00+04:00"),
      digestText("late", "2026-10-14T05:00:00Z"),
      digestText("yesterday", "2026-10-12T09:00:00Z"),
      digestText("unreadable", "soon"),
    ],
    now,
  );
  // 08:30+04:00 is 04:30Z, so the text from 05:00Z is later, although its hour reads as the
  // smaller one.
  expect(briefing?.text).toBe("late");
  expect(doneCount).toBe(3);
});

test("what waits stands first, and what still runs isn't told", () => {
  const awaiting = Array.from({ length: 5 }, (_, place) => task(`a${place}`, { tags: ["awaiting"] }));
  const digest = buildDigest(
    [task("done", { progress: 100 }), task("failed", { tags: ["error"] }), task("running", {}), ...awaiting],
    now,
  );
  expect(digest.items.map(({ task: { id } }) => id)).toEqual(["a0", "a1", "a2", "a3", "a4"]);
  // The five awaiting tasks fill the list, so the failed and the done one are left for moreCount.
  // Without a briefing the size is 5 + 1 + 1 = 7.
  expect(digest).toMatchObject({ awaitingCount: 5, moreCount: 2 });
  expect(digestSize(digest)).toBe(7);
});
