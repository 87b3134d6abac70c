import type { MessengerMessage } from "~/client/shared/chats/chats-api";
import { addDays, dateKey } from "~/client/shared/times";

const MESSENGER_ALBUM_MAX = 10;

/** One message, or the pictures and files of an album. */
export type ThreadRow = readonly [MessengerMessage, ...MessengerMessage[]];

export interface ThreadSection {
  /** The day of its messages, such as "2026-10-14". Those without a date come first, and their day is "". */
  key: string;
  rows: readonly ThreadRow[];
}

/** Cuts a chat's messages, the oldest first, into days, and these into messages and albums. */
export function buildThreadSections(messages: readonly MessengerMessage[]): ThreadSection[] {
  const days: { key: string; messages: MessengerMessage[] }[] = [];
  let nextDay = Number.NEGATIVE_INFINITY;
  for (const message of messages) {
    const time = Date.parse(message.date) || 0;
    if (time >= nextDay) {
      const date = new Date(time);
      days.push({ key: time === 0 ? "" : dateKey(date), messages: [] });
      nextDay = addDays(date, 1).getTime();
    }
    days.at(-1)?.messages.push(message);
  }
  return days.map(({ key, messages }) => ({ key, rows: withAlbums(messages) }));
}

function withAlbums(messages: readonly MessengerMessage[]): ThreadRow[] {
  const rows: [MessengerMessage, ...MessengerMessage[]][] = [];
  for (const message of messages) {
    const row = rows.at(-1);
    if (row && areOneAlbum(row[0], message) && row.length < MESSENGER_ALBUM_MAX) row.push(message);
    else rows.push([message]);
  }
  return rows.map((row) => (row.length > 1 ? row : alone(row[0])));
}

const knownAlone = new WeakMap<MessengerMessage, ThreadRow>();

/** A message that is the same as before gives the same row, which isn't drawn anew. */
function alone(message: MessengerMessage): ThreadRow {
  const row = knownAlone.get(message) ?? [message];
  knownAlone.set(message, row);
  return row;
}

const areOneAlbum = (one: MessengerMessage, other: MessengerMessage): boolean =>
  Boolean(one.media && other.media && one.grouped_id) && one.grouped_id === other.grouped_id;
