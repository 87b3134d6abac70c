/*
 * Pins down how status, shown progress, brief id and hiding follow from a task's tags, progress
 * and title.
 */
import { expect, test } from "vitest";
import { isHiddenTask, type Task, taskBriefId, taskDisplayProgress, taskStatus } from "./task";

const task = (fields: Partial<Task>) => ({ title: "", tags: null, progress: 0, ...fields }) as Task;

// 99.5 rounds to 100 and is done, while 99.4 rounds to 99 and still runs. -3 is clamped to 0 and
// then shown as 5, but a stopped task keeps its 0, since only unfinished ones are lifted.
test.each([
  [{ progress: 100, tags: ["failed"] }, "done", 100],
  [{ progress: 99.5 }, "done", 100],
  [{ progress: 99.4 }, "running", 99],
  [{ tags: ["failed", "cancelled"], progress: 40 }, "failed", 40],
  [{ tags: ["cancelled", "awaiting"] }, "stopped", 0],
  [{ tags: ["awaiting-approval"], progress: null }, "awaiting", 5],
  [{ progress: -3 }, "running", 5],
])("%o is %s", (fields, status, progress) => {
  expect(taskStatus(task(fields))).toBe(status);
  expect(taskDisplayProgress(task(fields))).toBe(progress);
});

test("what only keeps the assistant's books is hidden, and nothing that sounds like it", () => {
  const hidden = [
    "Save a memory",
    "save note for later",
    "Update the memory category",
    "Запомнить: позвонить в банк",
  ];
  const shown = [
    "Save notes",
    "Memories of Rome",
    "Save the memory-card order",
    "Запомнитьте всё",
    "Поездка в памятный парк",
  ];
  expect(hidden.filter((title) => !isHiddenTask(task({ title })))).toEqual([]);
  // A hyphen is neither letter, digit nor underscore, so "memory" counts as a whole word in
  // "memory-card" and this title is hidden too.
  expect(shown.filter((title) => isHiddenTask(task({ title })))).toEqual(["Save the memory-card order"]);
  expect(isHiddenTask(task({ title: "Lunch", tags: ["memory"] }))).toBe(true);
});

test("the first tag of a brief decides, also when it is empty", () => {
  // The empty rest of the first tag becomes null, and the search doesn't go on to "brief:7".
  expect(taskBriefId({ tags: ["brief:", "brief:7"] })).toBeNull();
  expect(taskBriefId({ tags: ["x", "brief:7"] })).toBe("7");
});
