import { expect, test, vi } from "vitest";
import { ApiError } from "~/client/api/errors";
import type { RunRecord } from "../chat-records";
import { followRunEvents } from "./run-stream";

type Transport = NonNullable<Parameters<typeof followRunEvents>[3]>;

const refused = (status: number) => new ApiError(status, "", null);
const record = (status: RunRecord["status"], last_output: string): RunRecord => ({
  run_id: "r",
  status,
  last_output,
});
const word = (text: string, id?: number) =>
  `${id ? `id: ${id}\n` : ""}data: {"type":"token","text":"${text}"}`;
const done = 'data: {"type":"done","status":"done"}';

/** Each answer comes once; then the service is out of reach. */
function take<Answer>(answers: (Answer | ApiError)[]): Answer {
  const answer = answers.shift() ?? refused(503);
  if (answer instanceof ApiError) throw answer;
  return answer;
}

/** Follows a run whose streams send these frames and break off. */
async function follow(streams: (string[] | ApiError)[], records: (RunRecord | ApiError)[]) {
  const open = vi.fn<Transport["open"]>(async () => {
    const { body } = new Response(take(streams).join("\n\n"));
    return body ?? new ReadableStream();
  });
  const attempt = { signal: new AbortController().signal, pause: async () => undefined };
  const address = { conversationId: "c", runId: "r", space: "own" } as const;
  const news: string[] = [];
  const events = followRunEvents(
    address,
    attempt,
    { isResumed: false },
    {
      open,
      readRun: async () => take(records),
      random: () => 0,
    },
  );
  for await (const one of events) {
    news.push(one.kind === "text" ? one.text : one.kind === "end" ? (one.errorCode ?? "end") : one.kind);
  }
  return { news, heardUpTo: open.mock.calls.map(([, { lastEventId }]) => lastEventId) };
}

test("a stream that broke off goes on where it was, and no word comes twice", async () => {
  const { news, heardUpTo } = await follow(
    [[word("a", 1), word("b", 2)], refused(429), [word("c", 3), done]],
    [record("running", "ab"), record("running", "abc")],
  );
  expect(news).toEqual(["a", "ab", "ab", "abc", "abc", "end"]);
  expect(heardUpTo).toEqual([undefined, "2", "2"]);
});

test("a stream without numbers begins anew", async () => {
  const { news } = await follow([[word("a")], [word("a"), word("b"), done]], [record("running", "a")]);
  expect(news).toEqual(["a", "a", "a", "ab", "end"]);
});

test.each([
  ["the service says so", [record("failed", "")], "run_failed"],
  ["its stream had said why", [record("failed", "")], "too_long", '{"type":"error","code":"too_long"}'],
  ["it is done, though its last words were lost", [refused(500), record("done", "a")], "end"],
])("a run is over when %s", async (_, records, outcome, last = "") => {
  const { news } = await follow([[`data: ${last}`]], records);
  expect(news.at(-1)).toBe(outcome);
});

test("what came of a run that is gone is left to the history", async () => {
  const { news } = await follow([], [refused(404)]);
  expect(news).toEqual(["end"]);
});
