import { idOf } from "~/service/core/ids";
import type { DayNames } from "~/service/sample/day-names";
import type { Task } from "~/service/tasks/store";

/** Each kind has fields of its own, and all say in a sentence what matters. */
export type BriefContent = { kind: keyof typeof briefTitles; summary: string; [field: string]: unknown };

export type Brief = { id: string; created_at: string; content: BriefContent };

export const briefTitles = { daily: "Morning brief", weekly: "Weekly digest", wrapup: "Evening wrap-up" };

/** A brief arrives as a task; the morning's is also what the day begins with. */
export function taskOfBrief({ id, created_at, content }: Brief, { dateOf }: Pick<DayNames, "dateOf">): Task {
  const { kind, summary } = content;
  return {
    id: idOf("task", id),
    title: `${briefTitles[kind]}, ${dateOf(created_at)}`,
    summary,
    tags: [`brief:${id}`, ...(kind === "daily" ? ["digest"] : [])],
    progress: 100,
    priority: "medium",
    due_date: null,
    created_at,
    inner: {},
  };
}
