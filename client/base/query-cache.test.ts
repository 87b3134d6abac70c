import { QueryObserver } from "@tanstack/react-query";
import { afterEach, expect, test } from "vitest";
import { changeAnswers, queryClient, refreshQueries, whenRenewed } from "./query-cache";

// The client outlives each test and several use the same key: an answer left over would show, or
// count as fresh and keep the first read from starting.
afterEach(() => queryClient.clear());

/** A list on screen, whose reads end when the test says so. Each brings what the service holds as it begins. */
function showList(queryKey: readonly unknown[], stored: () => unknown) {
  const reads: (() => void)[] = [];
  const queryFn = () => {
    // Taken before the promise is made, so that a change during the read leaves this answer out of
    // date.
    const answer = stored();
    return new Promise((resolve) => reads.push(() => resolve(answer)));
  };
  const observer = new QueryObserver(queryClient, { queryKey, queryFn });
  observer.subscribe(() => undefined);
  return {
    reads,
    shown: () => observer.getCurrentResult().data,
    async endRead() {
      reads.at(-1)?.();
      // Lets the answer reach the cache, and the follow-up read begin, before the test goes on.
      await new Promise((resolve) => setTimeout(resolve));
    },
  };
}

test("a change reaches what lies at its path or below it, whatever stands around the path in the key", async () => {
  const keys = [
    ["/v1/tasks"],
    ["/v1/tasks/t1"],
    ["infinite", "/v1/tasks", { limit: 100 }],
    ["/v1/tasks-other"],
    ["/v1"],
    ["tasks"],
  ];
  for (const key of keys) queryClient.setQueryData(key, "cached");
  refreshQueries("/v1/tasks");
  const stale = keys.filter((key) => queryClient.getQueryState(key)?.isInvalidated);
  // "/v1/tasks-other" shares only letters with the path, "/v1" lies above it, and "tasks" is no
  // path at all.
  expect(stale).toEqual(keys.slice(0, 3));
});

test("changes that come faster than answers still let each answer show, and the last one is read", async () => {
  let stored = 0;
  const list = showList(["/v1/tasks"], () => stored);
  // Each answer is one burst behind: the first read began at 0, the second at 3, the third at 6,
  // while stored ends at 9.
  for (const shown of [0, 3, 6]) {
    for (let change = 0; change < 3; change++) {
      stored += 1;
      refreshQueries("/v1/tasks");
    }
    await list.endRead();
    expect(list.shown()).toBe(shown);
  }
  await list.endRead();
  expect(list.shown()).toBe(stored);
  // One read from the subscription and one after each of the three bursts, not one for each of the
  // nine changes.
  expect(list.reads).toHaveLength(4);
});

test("a read that began before a change was kept doesn't undo it", async () => {
  let stored = ["a", "b"];
  const list = showList(["/v1/tasks"], () => stored);
  await list.endRead();
  refreshQueries("/v1/tasks");
  // The second read already holds both items, so its answer would bring "a" back if the change
  // weren't made again on it.
  stored = ["b"];
  changeAnswers(
    () => true,
    (answer) => [answer].flat().filter((item) => item !== "a"),
  );
  expect(list.shown()).toEqual(["b"]);
  await list.endRead();
  expect(list.shown()).toEqual(["b"]);
  expect(list.reads).toHaveLength(3);
});

test("an answer counts as renewed only when it was read after the last change", async () => {
  let stored = "sent";
  const list = showList(["/v1/proposals"], () => stored);
  refreshQueries("/v1/proposals");
  const known: unknown[] = [];
  void whenRenewed("/v1/proposals").then(() => known.push(list.shown()));
  stored = "done";
  await list.endRead();
  // The read of "sent" began before the refresh, so it shows but doesn't end the wait.
  expect([list.shown(), known]).toEqual(["sent", []]);
  await list.endRead();
  expect(known).toEqual(["done"]);
});
