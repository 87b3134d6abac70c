import type { Clock } from "~/service/core/clock";
import { createRecords } from "~/service/core/records";
import { sampleFollowUps } from "./sample";

/** A timer on a conversation by mail, on a chat, or on a message in one. */
export type FollowUp = {
  id: string;
  kind: "snooze" | "remind";
  /** A snooze that was seen is over: its conversation only keeps the place to which it came back. */
  state: "pending" | "fired" | "seen";
  due_at: string;
  /** Whose reply is awaited. */
  who: string;
  title: string;
  actor_name?: string;
  /** The conversation's or the chat's identifier, and that of the message whose reply is awaited. */
  about: { area: "mail" | "chat"; id: string; message?: string };
};

/** That something was put off, or came back and is on top since. */
export type Snooze = { until: string; returned: boolean; isSeen: boolean };

export function createFollowUps(clock: Clock, changed: (accountId: string) => void) {
  const records = createRecords({ sample: sampleFollowUps(clock), changed });

  return {
    ...records,
    /** What was put off, by the conversation or the chat. */
    snoozes: (accountId: string): ReadonlyMap<string, Snooze> =>
      new Map(
        records
          .all(accountId)
          .filter(({ kind }) => kind === "snooze")
          .map(({ about, due_at, state }) => [
            about.id,
            { until: due_at, returned: Date.parse(due_at) <= clock.now(), isSeen: state === "seen" },
          ]),
      ),
  };
}

/** As rows show it. */
export const snoozeMark = (snooze: Snooze | undefined) =>
  snooze && !snooze.isSeen ? { until: snooze.until, returned: snooze.returned } : null;

/** When something counts as the newest: what came back, since it did. */
export const placeInList = (snooze: Snooze | undefined, date: string): string =>
  snooze?.returned && snooze.until > date ? snooze.until : date;
