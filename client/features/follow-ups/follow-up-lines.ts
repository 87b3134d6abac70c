/*
 * Turns timers into lines that say where each one stands at a given moment, and finds single
 * timers by kind. The moment is passed in rather than read from the clock, so the same input gives
 * the same lines.
 */
import type { FollowUp } from "./follow-ups-api";

/** What is said of a timer. */
export interface FollowUpLine {
  kind: "snoozed" | "back" | "waiting" | "fired";
  timer: FollowUp;
}

/** What the timers say at a moment, those that bring something back first. */
export function followUpLines(timers: readonly FollowUp[], now: number): FollowUpLine[] {
  const lines = timers.map((timer) => ({ kind: lineKind(timer, now), timer }));
  const isSnooze = ({ timer }: FollowUpLine) => timer.kind === "snooze";
  // Two filters instead of a sort: within each group the timers keep the order they came in.
  return [...lines.filter(isSnooze), ...lines.filter((line) => !isSnooze(line))];
}

function lineKind({ kind, state, due_at }: FollowUp, now: number): FollowUpLine["kind"] {
  // A snooze goes by its time alone, whatever its state says. An unreadable time parses to NaN,
  // the comparison fails, and the line reads as back.
  if (kind === "snooze") return Date.parse(due_at) > now ? "snoozed" : "back";
  return state === "fired" ? "fired" : "waiting";
}

export const findSnooze = (timers: readonly FollowUp[]): FollowUp | undefined =>
  timers.find(({ kind }) => kind === "snooze");

/**
 * A reminder that has fired is passed over, unlike in findSnooze, which ignores the state.
 */
export const findPendingReminder = (timers: readonly FollowUp[]): FollowUp | undefined =>
  timers.find(({ kind, state }) => kind === "remind" && state === "pending");
