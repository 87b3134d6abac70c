import { z } from "zod";
import { listOf } from "~/client/api/valid-items";
import { Priority } from "~/client/api/value-sets";

const text = z.string().nullish().catch(null);

/** The one call that a parked run asks about. */
const taskApprovalSchema = z.object({ run_id: z.string(), tool_call_id: z.string() });
export type TaskApproval = z.infer<typeof taskApprovalSchema>;

export const taskSchema = z.object({
  id: z.string().min(1),
  title: z.string().catch(""),
  /** A description, a result, or the answer to a saved ask. */
  summary: text,
  tags: listOf(z.string()).optional(),
  /** In percent, as the service reckons it: with fractions, and sometimes beyond its ends. */
  progress: z.number().nullish().catch(null),
  priority: Priority.catch("medium"),
  /** A day, with or without a time of the place where it is due. */
  due_date: text,
  created_at: text,
  /** The run that answered a saved ask. */
  run_id: text,
  approval: taskApprovalSchema.nullish().catch(null),
  /** What the assistant keeps an eye on. */
  watch: z.object({ id: z.string() }).nullish().catch(null),
  /** Who of a circle changed it last. */
  by: z
    .object({ name: z.string().min(1) })
    .nullish()
    .catch(null),
  rating: z.union([z.number(), z.string()]).nullish().catch(null),
});
/** A piece of work that the assistant carries out. */
export type Task = z.infer<typeof taskSchema>;

/* What the client makes of a task's progress and tags */

export type TaskStatus = "running" | "awaiting" | "done" | "failed" | "stopped";

const failedTags = ["error", "failed", "denied"];
const stoppedTag = "cancelled";
const awaitingTags = ["awaiting", "awaiting-approval"];
const reservedTags = new Set([...failedTags, ...awaitingTags, stoppedTag, "summary", "action", "done"]);
const briefPrefix = "brief:";
const meetingPrefix = "meeting:";
const askTag = "ask";

type Tagged = Pick<Task, "tags">;
const tagsOf = ({ tags }: Tagged): readonly string[] => tags ?? [];
const hasTag = (task: Tagged, ...tags: readonly string[]) => tagsOf(task).some((tag) => tags.includes(tag));

const clampedProgress = ({ progress }: Pick<Task, "progress">): number =>
  Math.min(Math.max(Math.round(progress ?? 0), 0), 100);

/** What is complete is done, whatever its tags say; a failure outranks being stopped or waiting. */
export function taskStatus(task: Pick<Task, "tags" | "progress">): TaskStatus {
  if (clampedProgress(task) === 100) return "done";
  if (hasTag(task, ...failedTags)) return "failed";
  if (hasTag(task, stoppedTag)) return "stopped";
  return hasTag(task, ...awaitingTags) ? "awaiting" : "running";
}

/** Whether the service will still change it by itself. */
export const isUnfinished = (task: Task): boolean => ["running", "awaiting"].includes(taskStatus(task));

/** A task that has begun never shows an empty ring. */
export function taskDisplayProgress(task: Task): number {
  const status = taskStatus(task);
  if (status === "done") return 100;
  const progress = clampedProgress(task);
  return progress === 0 && isUnfinished(task) ? 5 : progress;
}

function idAfter(task: Tagged, prefix: string): string | null {
  const tag = tagsOf(task).find((one) => one.startsWith(prefix));
  return tag?.slice(prefix.length) || null;
}
export const taskBriefId = (task: Tagged) => idAfter(task, briefPrefix);
export const taskMeetingId = (task: Tagged) => idAfter(task, meetingPrefix);

/** The tags that are the task's own words. */
export const taskDisplayTags = (task: Tagged): string[] =>
  tagsOf(task).filter(
    (tag) => !reservedTags.has(tag) && !tag.startsWith(briefPrefix) && !tag.startsWith(meetingPrefix),
  );

export const isAskTask = (task: Tagged): boolean => hasTag(task, askTag);

/** Whether the answer to a saved ask can be gone on with in a chat. */
export const isAnsweredAsk = (task: Task): boolean =>
  isAskTask(task) && !hasTag(task, "failed") && Boolean(task.run_id);

const hiddenTag = "memory";
/** Titles under which the assistant writes something into its memory. */
const hiddenTitles = [
  /^save\s+(?:(?:a|the)\s+)?(?:memory|note)(?![\p{L}\p{N}_])/iu,
  /(?<![\p{L}\p{N}_])memory category(?![\p{L}\p{N}_])/iu,
  /^сохранить\s+(?:в память|заметку|предпочтение|запись)(?![\p{L}\p{N}_])/iu,
  /^запомнить(?:[\s,:]|$)/iu,
  /(?:^|\s)в память(?:[\s.,:;!?]|$)/iu,
];

/** Tasks that only keep the assistant's books are listed nowhere. */
export const isHiddenTask = (task: Pick<Task, "tags" | "title">): boolean =>
  hasTag(task, hiddenTag) || hiddenTitles.some((pattern) => pattern.test(task.title.trim()));
