/*
 * Builds the tasks that an account starts with from three sources: written entries, briefs, and
 * chats that have a run. The outer call prepares the day names and the table of writers; the
 * function it returns does the rest for one owner. Sorting is left to the store.
 */
import { type Brief, taskOfBrief } from "~/service/briefs/brief";
import type { Conversation } from "~/service/chat/conversations";
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { cast } from "~/service/sample/cast";
import { createDayNames, type DayNames } from "~/service/sample/day-names";
import { taskOfRun } from "./run-tasks";
import { bookkeeping } from "./sample/bookkeeping";
import { mayasTasks } from "./sample/maya";
import { linasTasks, omarsTasks } from "./sample/others";
import type { Task } from "./store";

/** A task before it has its place in time. */
export type SampleTask = Pick<Task, "title"> &
  Partial<Omit<Task, "created_at">> & { came: [day: number, time: string] };

export type Stage = DayNames & {
  clock: Clock;
  /** A moment so many minutes after the account's tasks are first looked at. */
  soon: (minutes: number) => number;
};

type SampleOptions = {
  clock: Clock;
  chatsOf: (ownerId: string) => Conversation[];
  briefsOf: (ownerId: string) => Brief[];
};

/** What each account's assistant is doing, what it has done, and what it waits for in a chat. */
export function sampleTasks({ clock, chatsOf, briefsOf }: SampleOptions) {
  const dayNames = createDayNames(clock);
  const taskLists: Readonly<Record<string, (stage: Stage) => SampleTask[]>> = {
    [cast.maya.id]: (stage) => [...mayasTasks(stage), ...bookkeeping(clock)],
    [cast.lina.id]: linasTasks,
    [cast.omar.id]: omarsTasks,
  };

  return (ownerId: string): Task[] => {
    const now = clock.now();
    // The moment is read once for the whole list, so that steps keep their distance: soon(1.5) is
    // 90,000 ms after it in each entry.
    const stage = { ...dayNames, clock, soon: (minutes: number) => now + minutes * 60_000 };
    return [
      ...(taskLists[ownerId]?.(stage) ?? []).map(placed),
      ...briefsOf(ownerId).map((brief) => taskOfBrief(brief, dayNames)),
      ...chatsOf(ownerId).flatMap(({ run, updatedAt, author }) =>
        run ? taskOfRun(run, updatedAt, author) : [],
      ),
    ];
  };

  // The entry is spread last, so its own values win over the defaults. Without a progress it
  // counts as done, and without an id it gets one from its title, so such titles must differ
  // within an account.
  function placed({ came, ...task }: SampleTask): Task {
    return {
      id: idOf("task", task.title),
      summary: null,
      tags: [],
      progress: 100,
      priority: "medium",
      due_date: null,
      created_at: clock.since(...came),
      inner: {},
      ...task,
    };
  }
}
