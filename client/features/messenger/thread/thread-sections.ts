import type { MessengerMessage } from "~/client/shared/chats/chats-api";
import { dateKey } from "~/client/shared/times";

const MESSENGER_ALBUM_MAX = 10;

/** Pictures and files that were sent as one. */
export type Album = readonly MessengerMessage[];
export type ThreadRow = MessengerMessage | Album;

export interface ThreadSection {
  /** The day of its messages, such as "2026-10-14". */
  key: string;
  rows: readonly ThreadRow[];
}

export const isAlbum = (row: ThreadRow): row is Album => Array.isArray(row);

/** Cuts a chat's messages, in whatever order they came, into days, and these into messages and albums. */
export function buildThreadSections(messages: readonly MessengerMessage[]): ThreadSection[] {
  const days = new Map<string, MessengerMessage[]>();
  for (const message of inOrder(messages)) {
    const key = dateKey(new Date(timeOf(message)));
    const day = days.get(key);
    if (day) day.push(message);
    else days.set(key, [message]);
  }
  return Array.from(days, ([key, day]) => ({ key, rows: withAlbums(day) }));
}

const timeOf = ({ date }: MessengerMessage) => Date.parse(date) || 0;

/** The oldest first. */
const inOrder = (messages: readonly MessengerMessage[]) =>
  messages
    .map((message) => ({ message, time: timeOf(message) }))
    .sort((one, other) => one.time - other.time || one.message.id - other.message.id)
    .map(({ message }) => message);

function withAlbums(messages: readonly MessengerMessage[]): ThreadRow[] {
  const runs: MessengerMessage[][] = [];
  for (const message of messages) {
    const run = runs.at(-1);
    if (run?.[0] && areOneAlbum(run[0], message) && run.length < MESSENGER_ALBUM_MAX) run.push(message);
    else runs.push([message]);
  }
  return runs.flatMap((run) => (run.length > 1 ? [run] : run));
}

const areOneAlbum = (one: MessengerMessage, other: MessengerMessage): boolean =>
  Boolean(one.media && other.media && one.grouped_id) && one.grouped_id === other.grouped_id;
