import { replaceEqualDeep } from "@tanstack/react-query";
import type { MessengerMessage } from "~/client/shared/chats/chats-api";
import type { HistoryPage } from "../messenger-api";

/** A chat's messages, the oldest first, from some point on without a gap to the newest. */
export interface ChatHistory extends HistoryPage {
  /** Somebody asks whether all of it still holds, not only its end. */
  isDoubted?: boolean;
}

export const historyOf = ({ items, ...page }: HistoryPage): ChatHistory => ({
  ...page,
  items: inOrder(items),
});

/** Whether what has been read anew from the end doesn't reach back to what is known, or to its beginning if it is doubted. */
export function hasGap(known: ChatHistory | undefined, newest: ChatHistory): boolean {
  const start = newest.next_before_id;
  const reached = known?.items.at(known.isDoubted ? 0 : -1);
  return typeof start === "number" && reached !== undefined && reached.id < start;
}

/** What is known with its end read anew. After a gap only the end is left. Messages that are the same stay so. */
export function withNewEnd(known: ChatHistory | undefined, newest: ChatHistory): ChatHistory {
  if (!known || hasGap(known, newest)) return newest;
  const start = newest.next_before_id ?? Number.NEGATIVE_INFINITY;
  const older = known.items.filter(({ id }) => id < start);
  const knownEnd = new Map(known.items.slice(older.length).map((message) => [message.id, message]));
  const end = newest.items.map((message) => replaceEqualDeep(knownEnd.get(message.id), message));
  const next_before_id = older.length > 0 ? known.next_before_id : newest.next_before_id;
  const isSame =
    next_before_id === known.next_before_id &&
    end.length === knownEnd.size &&
    end.every((message, place) => message === known.items[older.length + place]);
  return isSame && !known.isDoubted ? known : { items: [...older, ...end], next_before_id };
}

/** The history with the page before it, unless it begins elsewhere by now. */
export function withOlderPage(known: ChatHistory, beforeId: number, page: HistoryPage): ChatHistory {
  if (known.next_before_id !== beforeId) return known;
  return { items: [...inOrder(page.items), ...known.items], next_before_id: page.next_before_id };
}

/** The history with a message that has just been sent. A read may have brought it already. */
export const withSentMessage = (known: ChatHistory, message: MessengerMessage): ChatHistory => ({
  ...known,
  items: [...known.items.filter(({ id }) => id !== message.id), message],
});

/** Each message once, by time. */
function inOrder(messages: readonly MessengerMessage[]): MessengerMessage[] {
  const messageById = new Map(messages.map((message) => [message.id, message]));
  return [...messageById.values()].sort((one, other) => timeOf(one) - timeOf(other) || one.id - other.id);
}

const timeOf = ({ date }: MessengerMessage) => Date.parse(date) || 0;
