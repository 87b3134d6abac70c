import type { Grants } from "~/service/circles/rights";
import { openPartsOf, sees } from "~/service/circles/sight";
import { idOf } from "~/service/core/ids";
import type { DayNames } from "~/service/sample/day-names";
import type { Task } from "~/service/tasks/store";

/** Each kind has fields of its own, and all say in a sentence what matters. */
export type BriefContent = { kind: keyof typeof briefTitles; summary: string; [field: string]: unknown };

export type Brief = { id: string; created_at: string; content: BriefContent };

export const briefTitles = { daily: "Morning brief", weekly: "Weekly digest", wrapup: "Evening wrap-up" };

/** What a brief says of itself whose own sentence speaks of what isn't there any more. */
export const plainSummaries: Record<BriefContent["kind"], string> = {
  daily: "Here is what your day holds.",
  weekly: "Here is what your week held.",
  wrapup: "Here is how your day went.",
};

/** A brief as whoever asks may read it. */
export const openBrief = <Content extends BriefContent>(grants: Grants | null, content: Content) =>
  sees(grants, content)
    ? content
    : { ...openPartsOf(grants, content), kind: content.kind, summary: plainSummaries[content.kind] };

/** A brief arrives as a task; the morning's is also what the day begins with. */
export function taskOfBrief(brief: Brief, { dateOf }: Pick<DayNames, "dateOf">): Task {
  const { id, created_at, content } = brief;
  return {
    id: idOf("task", id),
    title: `${briefTitles[content.kind]}, ${dateOf(created_at)}`,
    summary: null,
    tags: [`brief:${id}`, ...(content.kind === "daily" ? ["digest"] : [])],
    progress: 100,
    priority: "medium",
    due_date: null,
    created_at,
    inner: { brief },
  };
}
