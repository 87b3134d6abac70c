import { createRecords } from "~/service/core/records";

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

type FollowUpsOptions = {
  now: () => number;
  changed: (accountId: string) => void;
};

export function createFollowUps({ now, changed }: FollowUpsOptions) {
  const records = createRecords<FollowUp>({ changed });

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
            { until: due_at, returned: Date.parse(due_at) <= now(), isSeen: state === "seen" },
          ]),
      ),
  };
}

/** As rows show it. */
export const snoozeMark = (snooze: Snooze | undefined) =>
  snooze && !snooze.isSeen ? { until: snooze.until, returned: snooze.returned } : null;
