/*
 * Runs runChangeStream with a scripted service and a clock that only notes its waits, then checks
 * the pauses between attempts and the number of reported changes. Each attempt takes the next
 * answer and ends in one sleep, and the sleep after the last answer aborts the loop.
 */
import { expect, test, vi } from "vitest";
import { ApiError } from "~/client/api/errors";
import { chatStreamDefaults } from "~/client/api/event-stream";
import { runChangeStream } from "./change-stream";

/** Runs against a service that answers each attempt with a stream of these events, or not at all. */
async function runAgainst(
  attempts: readonly (readonly string[] | "unreachable" | "refused")[],
  { hasGap = false } = {},
) {
  const controller = new AbortController();
  const onChange = vi.fn();
  const waits: number[] = [];
  const answers = attempts.values();
  await runChangeStream(
    { circle: "own", hasGap, onChange, signal: controller.signal },
    {
      ...chatStreamDefaults,
      async open() {
        const { value: events } = answers.next();
        if (events === "refused") throw new ApiError(429, "Too Many Requests", null);
        if (!events || events === "unreachable") throw new TypeError("Failed to fetch");
        // Events in the wire format of server-sent events, each closed by an empty line. The
        // stream then ends, which leads to the next attempt.
        const text = events.map((event) => `event: ${event}\ndata: {}\n\n`).join("");
        return new Response(text).body ?? expect.fail();
      },
      async sleep(ms) {
        waits.push(ms / 1000);
        // Without this the loop would go on for ever, as it ends only by the signal.
        if (waits.length === attempts.length) controller.abort();
      },
    },
  );
  return { changes: onChange.mock.calls.length, waits };
}

test("the service is asked less and less often until a stream stands again", async () => {
  const away = Array<"unreachable">(7).fill("unreachable");
  // The wait doubles up to 60 seconds, and the opened stream sets it back to 2.
  const { waits } = await runAgainst([...away, ["ready"], "unreachable"]);
  expect(waits).toEqual([2, 4, 8, 16, 32, 60, 60, 2, 4]);
});

test("every change counts, and so does a stream that stands again after a gap", async () => {
  expect(await runAgainst([["ready", "other"]])).toMatchObject({ changes: 0 });
  // Two changes and the second "ready", which follows a gap; the first "ready" doesn't count.
  expect(await runAgainst([["ready", "changed", "changed"], ["ready"]])).toMatchObject({ changes: 3 });
  expect(await runAgainst(["unreachable", ["ready"]])).toMatchObject({ changes: 1 });
  expect(await runAgainst([["ready"]], { hasGap: true })).toMatchObject({ changes: 1 });
  // A refusal counts only after its sleep and if not aborted by then, so the list ends with
  // another failure.
  expect(await runAgainst(["refused", "refused", "unreachable"])).toMatchObject({ changes: 2 });
});
