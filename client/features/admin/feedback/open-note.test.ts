/*
 * Checks listAround and noteToShow together, in the order in which the second needs the result of
 * the first: list first, then the note picked from it.
 */
import { expect, test } from "vitest";
import type { FeedbackItem } from "../endpoints/card-feedback";
import { listAround, noteToShow } from "./open-note";

const note = (id: string): FeedbackItem => ({
  id,
  status: "pending",
  note: id,
  created_at: "2026-10-14T06:00:00Z",
  account: { id: "1", email: null },
  card: { kind: "watch", title: "" },
});

// Each letter is one note. In the colleague's case "ac" gets b back at index 1 and becomes "abc".
// When the last one was decided here, index 2 is capped to 1 in "ab", which gives b.
test.each([
  ["nothing is open yet", "abc", undefined, null, "abc", "a"],
  ["the address names a note", "abc", "b", null, "abc", "b"],
  ["the address names one that is gone", "abc", "x", null, "abc", "a"],
  ["a new note comes before it", "nabc", undefined, { id: "a", index: 0 }, "nabc", "a"],
  ["a colleague has decided on it", "ac", "b", { id: "b", index: 1 }, "abc", "b"],
  ["it was decided here", "ac", "b", { id: "b", index: 1, isDecided: true }, "ac", "c"],
  ["the last one was decided here", "ab", "c", { id: "c", index: 2, isDecided: true }, "ab", "b"],
  ["the only one was decided here", "", "a", { id: "a", index: 0, isDecided: true }, "", undefined],
])("when %s, the list and what is on screen fit", (_, ids, named, open, list, shown) => {
  // The default comes before the spread, so a row can override isDecided.
  const onScreen = open && { isDecided: false, ...open, note: note(open.id) };
  const around = listAround([...ids].map(note), onScreen);
  expect(around.map(({ id }) => id).join("")).toBe(list);
  expect(noteToShow(around, named, onScreen)?.id).toBe(shown);
});
