/*
 * Writes the content of the morning, weekly and evening briefs from the owner's calendar, tasks
 * and proposals as they stand at the moment of the call. contentsNow picks the writer by kind, and
 * each returns plain data without storing anything. For Maya the morning of the first day and
 * every weekly digest come from the sample texts instead, and her evening brief gets additions
 * from there.
 */
import type { Account } from "~/service/account/accounts";
import { briefWithinLimits } from "~/service/off-limits/forget";
import { areasOfCard } from "~/service/proposals/member-rights";
import { promisesIn } from "~/service/proposals/promises";
import { cast } from "~/service/sample/cast";
import { createDayNames } from "~/service/sample/day-names";
import { taskIdOf } from "~/service/tasks/store";
import type { World } from "~/service/world";
import type { BriefContent } from "./brief";
import { mayasBriefs, mayasMornings } from "./sample";

/**
 * What a brief says that is written now. Of Maya's first day more is known than what stands in her calendar and her
 * tasks.
 */
export const contentsNow: Record<BriefContent["kind"], (world: World, owner: Account) => BriefContent> = {
  daily(world, owner) {
    const { clock, tasks } = world;
    const dayNames = createDayNames(clock);
    if (owner.id === cast.maya.id && clock.daysOn() === 0) {
      return briefWithinLimits(world, owner.id, mayasBriefs.daily({ ...dayNames, clock }));
    }
    // Keeps the order of eventsOn, by start, on which the search for the first event below
    // depends.
    const agenda = eventsOn(world, owner, clock.daysOn()).map(
      ({ id, title, location, start, all_day, orvik_item }) => ({
        id,
        time: dayNames.timeOf(start),
        all_day,
        title,
        location,
        reminder: orvik_item === "reminder",
      }),
    );
    // All-day events have no hour at which the day could begin, so they are passed over here but
    // stay on the agenda.
    const first = agenda.find(({ all_day }) => !all_day);
    // Greets with the first word of the display name, so "Ann Lee" becomes "Good morning, Ann";
    // without a name the email address stands in.
    return {
      kind: "daily",
      greeting: `Good morning, ${owner.displayName?.split(" ")[0] ?? owner.email}`,
      summary: first ? `It begins at ${first.time}: ${first.title}.` : "Nothing is planned for today.",
      agenda,
      tasks: tasks.open(owner.id).map(({ title }) => title),
    };
  },

  weekly(world, owner) {
    const { clock, tasks } = world;
    const dayNames = createDayNames(clock);
    if (owner.id === cast.maya.id) {
      return briefWithinLimits(world, owner.id, mayasBriefs.weekly({ ...dayNames, clock }));
    }
    const open = tasks.open(owner.id).map(({ title }) => title);
    // Covers the seven days before today: written on the 10th, it runs from the 3rd to the 9th.
    // The tasks are those open now, not those of that week.
    return {
      kind: "weekly",
      period: `${dayNames.shortDate(-7)} to ${dayNames.shortDate(-1)}`,
      greeting: "Your week",
      summary: open.length > 0 ? "Some things are still open." : "Nothing is open.",
      tasks: open,
    };
  },

  /** Names what can still be moved, put off or dropped. */
  wrapup(world, owner) {
    const { clock, proposals, tasks } = world;
    const day = clock.daysOn();
    const today = clock.date(day);
    const undecided = proposals.recent(owner.id).filter(({ state }) => state !== "done");
    // Compares only the date part, as text, so something due today at 18:00 counts from the
    // morning on, and so does everything overdue. Promises without a due date are left out.
    const promises = promisesIn(undecided, world, owner.id).filter(
      ({ due }) => due && due.slice(0, 10) <= today,
    );
    // What is promised as well stands there once.
    const promised = promises.map(({ id }) => taskIdOf(id));
    // A task without a due date is listed only if it has an approval; otherwise every undated task
    // would turn up each evening.
    const open = tasks
      .open(owner.id)
      .filter(({ due_date, approval }) => (due_date ? due_date.slice(0, 10) <= today : approval))
      .filter(({ id }) => !promised.includes(id));
    const morning = Date.parse(clock.at(day, "00:00"));
    // A brief is itself stored as a task with progress 100, tagged "brief:" and its id; without
    // this filter the morning brief could appear among the things done today.
    const doneTasks = tasks
      .doneSince(owner.id, morning)
      .filter(({ tags }) => !tags.some((tag) => /^(ask|brief:.*)$/.test(tag)));
    // A card without finishedAt counts as finished at 0, long before this morning, and so drops
    // out.
    const decided = proposals
      .recent(owner.id)
      .filter(
        ({ feedback, inner }) => feedback?.startsWith("accepted:") && (inner.finishedAt ?? 0) >= morning,
      )
      // What was a task as well stands there once.
      .filter(({ id }) => !doneTasks.some((task) => task.id === taskIdOf(id)))
      .map((card) => ({ title: card.title, areas: areasOfCard(card) }));
    // The first event of tomorrow with a fixed hour that isn't a reminder. If there is none,
    // "tomorrow" stays undefined and disappears from the JSON.
    const next = eventsOn(world, owner, day + 1).find(
      ({ all_day, orvik_item }) => !all_day && orvik_item !== "reminder",
    );
    // Adds both lists, so a single promise with no open task is enough for "Some things are still
    // open."
    return {
      kind: "wrapup",
      summary: open.length + promises.length > 0 ? "Some things are still open." : "Nothing is left open.",
      date: today,
      done_today: [...doneTasks, ...decided].map(({ title, areas }) => ({ title, areas })),
      open_tasks: open.map(({ id, title, areas }) => ({ id, title, areas })),
      promises: promises.map(({ id, text }) => ({ id, title: text })),
      tomorrow: next && {
        time: createDayNames(clock).timeOf(next.start),
        title: next.title,
        location: next.location,
        online: Boolean(next.meeting_url),
        ...(owner.id === cast.maya.id && mayasMornings[next.title]),
      },
    };
  },
};

/**
 * Reads from one midnight to the next, with days counted as clock.daysOn counts them. Sorting by
 * parsed time rather than by text keeps the order right even if the starts are written with
 * different offsets.
 */
const eventsOn = ({ clock, events }: World, { id }: Account, day: number) =>
  events
    .within(id, { from: clock.at(day, "00:00"), to: clock.at(day + 1, "00:00") })
    .sort((one, other) => Date.parse(one.start) - Date.parse(other.start));
