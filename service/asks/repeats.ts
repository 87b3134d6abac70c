/*
 * Works out which repeated asks came due since an owner's last look and answers them on the spot.
 * answerDue compares the time from latestTime with the look before, which is kept in memory;
 * answer plays the text as a run, stores it and files a task for it. No timer runs here, so
 * answerDue has to be called before the owner's tasks are read.
 */
import { plainText } from "~/service/chat/markdown";
import { playedRun } from "~/service/chat/play";
import { workOf } from "~/service/chat/runs";
import { chooseScene } from "~/service/chat/scenes";
import { areasOf } from "~/service/circles/sight";
import type { Clock } from "~/service/core/clock";
import { createDayNames } from "~/service/sample/day-names";
import type { World } from "~/service/world";
import type { SavedAsk } from "./routes";

/**
 * Answers saved asks that repeat. Nobody sees an answer before looking at the tasks: whatever came due since the last
 * look is answered then.
 */
export function createRepeats(world: World) {
  const { accounts, asks, clock, runs, tasks } = world;
  const lastLooks = new Map<string, number>();

  // The task is dated by at, the time the ask was due, and not by the look that set it off. A run
  // that waits for approval gets no task here but is handed to tasks.follow.
  function answer(ownerId: string, { label, text }: SavedAsk, at: number) {
    const stage = { ...createDayNames(clock), world, ownerId, grants: null, text, files: [] };
    const owner = accounts.get(ownerId);
    const run = playedRun(
      { ownerId, isMembers: false, script: chooseScene(stage).script },
      ({ change, args }) => owner && change?.(world, { account: owner, user: owner }, args),
    );
    runs.put(ownerId, run);
    if (run.status === "awaiting_approval") return tasks.follow(run);
    tasks.add(ownerId, {
      title: label,
      summary: plainText(run.output),
      tags: run.status === "failed" ? ["ask", "failed"] : ["ask"],
      progress: run.status === "failed" ? 50 : 100,
      run_id: run.id,
      created_at: new Date(at).toISOString(),
      inner: { question: text, areas: [...areasOf(workOf(run))] },
    });
  }

  return function answerDue(ownerId: string) {
    const now = clock.now();
    // A first look counts as its own last one. As latestTime gives no time after now, nothing is
    // answered then.
    const lastLook = lastLooks.get(ownerId) ?? now;
    // Set before the answers are made, so if one of them throws, the asks of this round aren't
    // tried again at the next look.
    lastLooks.set(ownerId, now);
    for (const ask of asks.all(ownerId)) {
      // The 0 lies before any look, so an ask without a repeat is passed over. Only the latest
      // time is compared: a daily ask left for three days is answered once.
      const at = ask.repeat ? latestTime(ask.repeat, clock) : 0;
      if (at > lastLook) answer(ownerId, ask, at);
    }
  };
}

/** When a repeated ask was last due. */
function latestTime(repeat: NonNullable<SavedAsk["repeat"]>, clock: Clock): number {
  const today = clock.daysOn();
  // Eight days, not seven: a weekly ask for 18:00 on today's weekday, looked at by 09:00, was last
  // due seven days ago. Days run from today backwards, so find meets the latest time that has
  // passed.
  const times = Array.from({ length: 8 }, (_, daysAgo) => today - daysAgo)
    .filter((day) => isDue(repeat, (new Date(clock.date(day)).getUTCDay() + 6) % 7))
    .map((day) => Date.parse(clock.at(day, repeat.time)));
  return times.find((at) => at <= clock.now()) ?? 0;
}

/** Monday is 0. */
function isDue(repeat: NonNullable<SavedAsk["repeat"]>, weekday: number): boolean {
  // With Monday as 0, the days below 5 are Monday to Friday.
  if (repeat.every === "week") return weekday === repeat.weekday;
  return repeat.every === "day" || weekday < 5;
}
