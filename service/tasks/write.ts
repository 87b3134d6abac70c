/*
 * Adds a task or a reminder to an account for whoever acts in it, after noting the addition in the
 * circle's activity under the account's id and the acting user's id.
 */
import { type Doer, memberIn } from "~/service/circles/doer";
import type { World } from "~/service/world";

/** Tells the owner what a member has added to their tasks. */
const noteAdded = (
  { circles }: World,
  { account, user }: Doer,
  what: "tasks" | "reminders",
  summary: string,
) => circles.note(account.id, user.id, { verb: "added", area: "tasks", action: `${what}.added`, summary });

export function addTask(world: World, who: Doer, title: string) {
  noteAdded(world, who, "tasks", title);
  return world.tasks.add(who.account.id, { title, by: memberIn(who) });
}

/**
 * The reminder goes to the calendar's events, not to the task list, though it is noted under the
 * area of tasks. Nothing is returned.
 */
export function addReminder(world: World, who: Doer, title: string) {
  noteAdded(world, who, "reminders", title);
  world.events.remind(who.account.id, { title });
}
