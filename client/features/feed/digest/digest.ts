import { dateKey } from "~/client/shared/times";
import { type Task, type TaskStatus, taskBriefId, taskDisplayTags, taskStatus } from "../task/task";

const DIGEST_TAG = "digest";
const DIGEST_ITEM_LIMIT = 5;
/** Only what has come to something, the most urgent first. */
const DIGEST_STATUS_ORDER = ["awaiting", "failed", "done"] as const satisfies readonly TaskStatus[];

export interface DigestItem {
  task: Task;
  status: (typeof DIGEST_STATUS_ORDER)[number];
  /** The task's own first tag. */
  source: string | undefined;
}

/** What the assistant has done and what it waits for, as long as its tasks are there. */
export interface Digest {
  briefing: { text: string; briefId: string | null } | null;
  items: DigestItem[];
  doneCount: number;
  awaitingCount: number;
  failedCount: number;
  /** How many there are beside those that are listed. */
  moreCount: number;
}

export function buildDigest(tasks: readonly Task[], now: Date): Digest {
  const briefing = pickBriefing(tasks, now);
  const ofStatus = (status: TaskStatus) =>
    tasks.filter((task) => task !== briefing && taskStatus(task) === status);
  const ordered = DIGEST_STATUS_ORDER.flatMap((status) =>
    ofStatus(status).map((task) => ({ task, status, source: taskDisplayTags(task)[0] })),
  );
  return {
    briefing: briefing ? { text: briefing.summary?.trim() ?? "", briefId: taskBriefId(briefing) } : null,
    items: ordered.slice(0, DIGEST_ITEM_LIMIT),
    doneCount: ofStatus("done").length,
    awaitingCount: ofStatus("awaiting").length,
    failedCount: ofStatus("failed").length,
    moreCount: Math.max(0, ordered.length - DIGEST_ITEM_LIMIT),
  };
}

const instant = ({ created_at }: Task) => Date.parse(created_at ?? "");

/** The latest text of today's that sums the day up. */
function pickBriefing(tasks: readonly Task[], now: Date): Task | undefined {
  const isFromToday = (task: Task) => dateKey(new Date(instant(task))) === dateKey(now);
  return tasks
    .filter((task) => task.tags?.includes(DIGEST_TAG) && task.summary?.trim() && isFromToday(task))
    .reduce<Task | undefined>(
      (latest, task) => (latest && instant(latest) >= instant(task) ? latest : task),
      undefined,
    );
}

/** How many things there are to tell. */
export const digestSize = ({ briefing, doneCount, awaitingCount, failedCount }: Digest): number =>
  (briefing ? 1 : 0) + doneCount + awaitingCount + failedCount;
