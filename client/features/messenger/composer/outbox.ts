import { useMemo } from "react";
import { z } from "zod";
import { isAbortError } from "~/client/api/errors";
import { inTurn } from "~/client/api/in-turn";
import { tabLocks } from "~/client/base/device-storage";
import { keepRecords } from "~/client/base/kept-records";
import { untilReachable } from "~/client/base/outage";
import { noteSignIn } from "~/client/base/session";
import { sentSchema } from "./sent-message";

const outgoingSchema = sentSchema.extend({
  /** Names its chat. */
  place: z.string(),
  date: z.string(),
  /** It waits for the circle's owner and stands in no chat. */
  isPrepared: z.boolean(),
});
/** A message that the service doesn't have yet, as far as anybody knows. */
export type Outgoing = z.infer<typeof outgoingSchema>;

/** The one list of what is on its way. */
const outbox = keepRecords("orvik-messenger-outgoing", outgoingSchema);

const nameOf = ({ place, date }: Outgoing) => `${place} ${date}`;

const inChat = (all: Readonly<Record<string, Outgoing>>, place: string): Outgoing[] =>
  Object.values(all)
    .filter((message) => message.place === place)
    .toSorted((one, other) => one.date.localeCompare(other.date));

/** What is on its way to a chat, the oldest first. */
export function useOutgoing(place: string): readonly Outgoing[] {
  const all = outbox.useRecords();
  return useMemo(() => inChat(all, place), [all, place]);
}

interface Delivery {
  /**
   * Finds out what becomes of a message. Resolves to its identifier in the chat, to 0 if it was taken and has none, and
   * to null if it wasn't taken.
   */
  send: (message: Outgoing) => Promise<number | null>;
  onSettled: (message: Outgoing, isTaken: boolean) => void;
}

/** Shows a message as on its way until it is known what has become of it. Those of a chat go out one after another. */
export function deliver(message: Outgoing, delivery: Delivery): void {
  const name = nameOf(message);
  void outbox.write(name, message);
  const settled = settle(message, delivery);
  void asOnlyPage(name, () => settled);
}

/** Sees to the messages that a page has left on their way. Of any other nothing is left when its lock is free. */
export function takeUpLeft(messages: readonly Outgoing[], delivery: Delivery): void {
  for (const message of messages) void asOnlyPage(nameOf(message), () => settle(message, delivery));
}

async function settle(message: Outgoing, { send, onSettled }: Delivery): Promise<void> {
  const name = nameOf(message);
  const isSameSignIn = noteSignIn();
  const settleInTurn = async () => {
    // A message that can't leave would come back, and those behind it would overtake it.
    await untilReachable();
    const latest = outbox.read(name);
    if (!latest || !isSameSignIn()) return;
    const id = await send(latest);
    // Whoever signs in again finds it as it was left.
    if (!isSameSignIn()) return;
    outbox.drop(name);
    if (id) claimArrival(message.place, id);
    onSettled(latest, id !== null);
  };
  try {
    await inTurn(`messages ${message.place}`, settleInTurn);
  } catch (error) {
    // Its turn never came.
    if (!isAbortError(error)) throw error;
  }
}

/** Of two messages that say the same, each has an arrival of its own. */
function claimArrival(place: string, after: number): void {
  for (const message of inChat(outbox.useRecords.getState(), place)) {
    if (message.after < after) void outbox.write(nameOf(message), { ...message, after });
  }
}

/** Whoever sees to a message holds its lock. It is free once that page has gone. */
async function asOnlyPage(name: string, work: () => Promise<void>): Promise<void> {
  await (tabLocks()?.request(`orvik.messenger.${name}`, work) ?? work());
}
