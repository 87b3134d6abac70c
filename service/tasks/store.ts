import { randomUUID } from "node:crypto";
import { type Brief, openBrief } from "~/service/briefs/brief";
import { type Run, workOf } from "~/service/chat/runs";
import type { Grants } from "~/service/circles/rights";
import { areasOf, type Origin, sees } from "~/service/circles/sight";
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { createRecords } from "~/service/core/records";
import { type Standing, standingOf, taskOfRun } from "./run-tasks";

/**
 * A piece of work that the assistant carries out. It is done at 100 percent; until then its tags say whether it waits
 * ("awaiting-approval"), has failed ("failed") or was stopped ("cancelled").
 */
export type Task = {
  id: string;
  title: string;
  /** A description, and the result when there is one. */
  summary: string | null;
  tags: string[];
  progress: number;
  priority: "low" | "medium" | "high";
  /** A day, with or without a time, such as "2026-10-14T17:00". */
  due_date: string | null;
  created_at: string;
  /** The run that answered a saved ask, or that asks for something. */
  run_id?: string;
  /** What the assistant keeps an eye on. */
  watch?: { id: string };
  /** The member of the circle who changed it last. */
  by?: { name: string } | null;
  rating?: number;
  /** What the client isn't told. */
  inner: {
    /** What it was drawn from, besides the tasks themselves. The work of a run tells it by itself. */
    areas?: readonly Origin[];
    /** The brief that has arrived with it, and whose sentence it shows. */
    brief?: Brief;
    /** A run that has asked for something: the task stands where the run stands. */
    run?: Run;
    /** How it goes on by itself. */
    ahead?: { at: number; change: Partial<Task> }[];
    /** The words of a saved ask. */
    question?: string;
    /** When its owner settled it on the card that it came from. */
    settledAt?: number;
  };
};

type TaskAnswer = Omit<Task, "inner"> & Partial<Pick<Standing, "approval">>;

/** What tells where a task comes from. */
const originsIn = ({ inner: { areas, run } }: Task) => ({ areas, work: run && workOf(run) });

const closedTags = ["error", "failed", "cancelled"];

/** The task that comes from a card. */
export const taskIdOf = (proposalId: string) => idOf("task", proposalId);

type TasksOptions = {
  clock: Clock;
  sample: (ownerId: string) => Task[];
  changed: (ownerId: string) => void;
};

export function createTasks({ clock, sample, changed }: TasksOptions) {
  const records = createRecords<Task>({
    changed,
    sample(ownerId) {
      const tasks = sample(ownerId);
      for (const { at } of tasks.flatMap(({ inner: { ahead = [] } }) => ahead)) {
        setTimeout(() => changed(ownerId), at - clock.now()).unref();
      }
      return tasks;
    },
  });

  /** The task as it has got on by now. */
  function current(task: Task): Task {
    let standing = task;
    for (const { at, change } of task.inner.ahead ?? []) {
      if (at <= clock.now()) standing = { ...standing, ...change };
    }
    return task.inner.settledAt ? { ...standing, progress: 100 } : standing;
  }

  function settle(ownerId: string, id: string, settledAt?: number) {
    const task = records.all(ownerId).find((one) => one.id === id);
    if (task) records.put(ownerId, { ...task, inner: { ...task.inner, settledAt } });
  }

  /** As the client reads it. */
  function answerOf(task: Task, grants: Grants | null = null): TaskAnswer {
    const { inner, ...record } = current(task);
    if (inner.brief) return { ...record, summary: openBrief(grants, inner.brief.content).summary };
    if (!inner.run) return record;
    const standing = standingOf(inner.run);
    return { ...record, ...standing, tags: [...record.tags, ...standing.tags] };
  }

  /** Those that somebody may see, the newest first. */
  const within = (ownerId: string, grants: Grants | null): Task[] =>
    records
      .all(ownerId)
      .filter((task) => sees(grants, originsIn(task)))
      .sort((one, other) => other.created_at.localeCompare(one.created_at));

  /** Without those that only keep the assistant's books. */
  const shown = (ownerId: string, since = 0) =>
    within(ownerId, null)
      .filter(
        ({ created_at, inner: { settledAt = 0 } }) => Math.max(Date.parse(created_at), settledAt) >= since,
      )
      .map((task) => ({ ...answerOf(task), areas: [...areasOf(originsIn(task))] }))
      .filter(({ tags }) => !tags.includes("memory"));

  return {
    ...records,
    current,
    answerOf,
    /** What was told of in a task, as far as whoever asks reads it. */
    areasOf(task: Task, grants: Grants | null = null): readonly Origin[] {
      const brief = task.inner.brief?.content;
      return [...areasOf([originsIn(task), sees(grants, brief) && brief])];
    },
    within,
    /** What the assistant is at, and what it waits for. */
    open: (ownerId: string) =>
      shown(ownerId).filter(
        ({ progress, tags }) => progress < 100 && !tags.some((tag) => closedTags.includes(tag)),
      ),
    doneSince: (ownerId: string, moment: number) =>
      shown(ownerId, moment).filter(({ progress }) => progress >= 100),
    /** What was done on its card is done here as well. */
    settle: (ownerId: string, id: string) => settle(ownerId, id, clock.now()),
    unsettle: (ownerId: string, id: string) => settle(ownerId, id),
    add: (ownerId: string, task: Pick<Task, "title"> & Partial<Task>): Task =>
      records.put(ownerId, {
        id: randomUUID(),
        summary: null,
        tags: [],
        progress: 0,
        priority: "medium",
        due_date: null,
        created_at: new Date(clock.now()).toISOString(),
        inner: {},
        ...task,
      }),
    /** A run that asks for something becomes a task. */
    follow(run: Run, author?: { name: string }) {
      const task = taskOfRun(run, clock.now(), author);
      if (records.all(run.ownerId).every(({ id }) => id !== task.id)) records.put(run.ownerId, task);
    },
    /** The runs that its tasks wait for, or will. */
    runs: (ownerId: string): Run[] =>
      records
        .all(ownerId)
        .flatMap(({ inner: { run, ahead = [] } }) => [run, ...ahead.map(({ change }) => change.inner?.run)])
        .filter((run) => run !== undefined),
    handOut: (ownerId: string) => records.all(ownerId).map((task) => answerOf(task)),
  };
}
