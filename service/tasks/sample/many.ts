/*
 * Makes a task list of the requested length by nesting days, people, projects and wordings, the
 * wordings changing fastest. The loop over the days has no end of its own: the length check inside
 * stops it, so cast and projects must not be empty.
 */
import type { Clock } from "~/service/core/clock";
import { cast, projects } from "~/service/sample/cast";
import { createDayNames } from "~/service/sample/day-names";
import type { Task } from "../store";

type Subject = { person: string; project: string; day: string };

const steps: ((subject: Subject) => [title: string, summary: string | null])[] = [
  ({ person, project, day }) => [
    `Ask ${person} about ${project}, ${day}`,
    `${person} has answered. Nothing in it changes the plan.`,
  ],
  ({ person, project, day }) => [`Remind ${person} of ${project} on ${day}`, null],
  ({ person, project, day }) => [
    `Find what ${person} wrote on ${day} about ${project}`,
    "Two mails and a voice message. The second mail takes back half of the first, and the message begins with a laugh, so that I'd go by the first.",
  ],
  ({ person, project, day }) => [`${project}: ما الذي طلبه ${person} في ${day}؟`, "متر واحد، ووقت أطول."],
];

/**
 * Seven standings against four wordings, so that the two drift apart: the first wording meets
 * standing 0, then 4, then 1, and a pair comes back only after 28 tasks.
 */
const standings: Pick<Task, "progress" | "tags">[] = [
  { progress: 100, tags: [] },
  { progress: 45, tags: [] },
  { progress: 100, tags: [] },
  { progress: 50, tags: ["awaiting"] },
  { progress: 100, tags: [] },
  { progress: 70, tags: ["failed"] },
  { progress: 100, tags: [] },
];

const twentyMinutesMs = 20 * 60_000;

/** More tasks than anybody has, to measure with: the newest first, all older than two weeks, and no title twice. */
export function manyTasks(length: number, clock: Clock) {
  const { date } = createDayNames(clock);
  // Creation times count back from here by position, not by the day in the title: task 3 falls on
  // 07:00, task 72 a full day earlier.
  const newest = Date.parse(clock.at(-14, "08:00"));
  const tasks: (Pick<Task, "title"> & Partial<Task>)[] = [];
  for (let day = -14; ; day -= 1) {
    for (const { name: person } of Object.values(cast)) {
      for (const { name: project } of Object.values(projects)) {
        for (const step of steps) {
          if (tasks.length >= length) return tasks;
          const [title, summary] = step({ person, project, day: date(day) });
          tasks.push({
            title,
            summary,
            ...standings[tasks.length % standings.length],
            created_at: new Date(newest - tasks.length * twentyMinutesMs).toISOString(),
          });
        }
      }
    }
  }
}
