/*
 * Checks the order and the kinds that followUpLines gives for one fixed moment, including a snooze
 * due exactly then and one whose time can't be read.
 */
import { expect, test } from "vitest";
import { followUpLines } from "./follow-up-lines";

/**
 * This is 06:20:00Z. So "away" lies one minute ahead, while "due" falls on the very moment and
 * already counts as back.
 */
const now = Date.parse("2026-10-14T10:20:00+04:00");
const timer = (id: string, kind: "snooze" | "remind", state: string, due_at: string) => ({
  id,
  kind,
  state,
  due_at,
  who: "",
  title: "",
  actor_name: null,
});

test("what brings something back comes first, and says so once its time has come", () => {
  const lines = followUpLines(
    [
      timer("asked", "remind", "pending", "2026-10-13T10:00:00Z"),
      timer("silence", "remind", "fired", "2026-10-13T10:00:00Z"),
      timer("away", "snooze", "pending", "2026-10-14T06:21:00Z"),
      timer("due", "snooze", "pending", "2026-10-14T06:20:00Z"),
      timer("odd", "snooze", "pending", "soon"),
    ],
    now,
  );
  expect(lines.map(({ kind, timer: { id } }) => `${id} ${kind}`)).toEqual([
    "away snoozed",
    "due back",
    "odd back",
    "asked waiting",
    "silence fired",
  ]);
});
