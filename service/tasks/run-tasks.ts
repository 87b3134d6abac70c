import { plainText } from "~/service/chat/markdown";
import type { RunStatus } from "~/service/chat/protocol";
import { type Run, undecided } from "~/service/chat/runs";
import { idOf } from "~/service/core/ids";
import type { Task } from "./store";

/** How far a run has got, in the words of a task. */
const standings: Record<RunStatus, { progress: number; tags: string[] }> = {
  queued: { progress: 0, tags: [] },
  running: { progress: 75, tags: [] },
  awaiting_approval: { progress: 50, tags: ["awaiting-approval"] },
  cancel_requested: { progress: 50, tags: ["cancelled"] },
  cancelled: { progress: 50, tags: ["cancelled"] },
  failed: { progress: 75, tags: ["failed"] },
  done: { progress: 100, tags: [] },
};

export type Standing = Pick<Task, "title" | "summary" | "tags" | "progress" | "run_id"> & {
  /** None while there is more to read than a card shows: what was found before sending is weighed in the chat. */
  approval: { run_id: string; tool_call_id: string } | null;
};

/** The task names the call that is to be decided, and shows what it would do. */
export function standingOf(run: Run): Standing {
  const { id, status, asked, output } = run;
  const [waiting] = status === "awaiting_approval" ? undecided(run) : [];
  const call = (waiting ?? asked.calls.at(-1))?.record;
  const isPlain = waiting?.record.findings.length === 0;
  const isDeclined = status === "done" && asked.calls.every(({ isAllowed }) => !isAllowed);
  return {
    ...standings[isDeclined ? "cancelled" : status],
    title: call?.summary ?? "",
    summary: waiting ? longestText(waiting.record.arguments) : lastBlock(output),
    run_id: id,
    approval: isPlain ? { run_id: id, tool_call_id: waiting.record.tool_call_id } : null,
  };
}

/** Of a letter its text, of an order what is ordered. */
const longestText = (args: Record<string, unknown>): string | null =>
  Object.values(args)
    .filter((value) => typeof value === "string")
    .sort((one, other) => other.length - one.length)[0] ?? null;

const lastBlock = (output: string): string | null => plainText(output).split("\n\n").at(-1) || null;

export const taskOfRun = (run: Run, createdAt: number, author?: { name: string }): Task => ({
  ...standingOf(run),
  id: idOf("task", run.id),
  tags: [],
  priority: "high",
  due_date: null,
  created_at: new Date(createdAt).toISOString(),
  by: run.isMembers && author ? { name: author.name } : null,
  inner: { run },
});
