import { z } from "zod";
import { taskIdOf } from "~/service/tasks/store";
import type { World } from "~/service/world";
import type { Proposal } from "./store";

const promiseSchema = z.object({
  /** The day, or the moment, until which it is to be kept. */
  due: z.string().optional(),
  /** The message in which it was made, and the one that kept it. */
  url: z.string().optional(),
  kept: z.object({ url: z.string().optional(), at: z.string() }).optional(),
});

/** What an owner promised others, as their cards tell it: first what is open, the most urgent on top. */
export function promisesIn(proposals: readonly Proposal[], { clock, tasks }: World, ownerId: string) {
  const today = clock.date(clock.daysOn());
  const doneTasks = new Set(
    tasks.all(ownerId).flatMap((task) => (tasks.answerOf(task).progress >= 100 ? task.id : [])),
  );

  return proposals
    .filter(({ kind, state }) => kind === "commitment" && state !== "dismissed" && state !== "expired")
    .map((proposal) => {
      const { due, url, kept = keptBy(proposal) } = promiseSchema.catch({}).parse(proposal.evidence.promise);
      const isDone = doneTasks.has(taskIdOf(proposal.id));
      const status = kept ? "kept" : isDone ? "done" : "open";
      return {
        id: proposal.id,
        text: proposal.title,
        who: String(proposal.evidence.from ?? ""),
        channel: proposal.source === "mail" ? "gmail" : proposal.source,
        status,
        due,
        due_state: status === "open" && due ? dueState(due.slice(0, 10), today) : undefined,
        url,
        kept,
      } as const;
    })
    .sort((one, other) => rank(one).localeCompare(rank(other)));
}

/** The letter that the card proposes keeps the promise, from wherever it went out. */
const keptBy = ({ feedback = "", inner: { finishedAt } }: Proposal) =>
  ["accepted:draft_reply", "resolved:kept"].includes(feedback) && finishedAt
    ? { at: new Date(finishedAt).toISOString() }
    : undefined;

const dueState = (due: string, today: string) =>
  due < today ? "overdue" : due === today ? "due_today" : "upcoming";

const rank = ({ status, due = "later" }: { status: string; due?: string | undefined }) =>
  `${status === "open" ? 0 : 1} ${due}`;
