import type { MessengerMessage } from "~/client/shared/chats/chats-api";
import type { HistoryPage } from "../messenger-api";

/** A chat's messages, the oldest first, from some point on without a gap to the newest. */
export type ChatHistory = HistoryPage;

export const historyOf = ({ items, ...page }: HistoryPage): ChatHistory => ({
  ...page,
  items: inOrder(items),
});

/** Whether messages are missing between what is known and what has been read anew from the end. */
export function hasGap(known: ChatHistory | undefined, newest: ChatHistory): boolean {
  const start = newest.next_before_id;
  const last = known?.items.at(-1);
  return typeof start === "number" && last !== undefined && last.id < start;
}

/** What is known with its end read anew. After a gap only the end is left. */
export function withNewEnd(known: ChatHistory | undefined, newest: ChatHistory): ChatHistory {
  const start = newest.next_before_id;
  if (typeof start !== "number" || !known || hasGap(known, newest)) return newest;
  const older = known.items.filter(({ id }) => id < start);
  if (older.length === 0) return newest;
  return { items: [...older, ...newest.items], next_before_id: known.next_before_id };
}

/** The history with the page before it, unless it begins elsewhere by now. */
export function withOlderPage(known: ChatHistory, beforeId: number, page: HistoryPage): ChatHistory {
  if (known.next_before_id !== beforeId) return known;
  return { items: inOrder([...page.items, ...known.items]), next_before_id: page.next_before_id };
}

/** The history with a message that has just been sent. A read may have brought it already. */
export const withSentMessage = (known: ChatHistory, message: MessengerMessage): ChatHistory => ({
  ...known,
  items: inOrder([...known.items, message]),
});

/** Each message once, by time. */
function inOrder(messages: readonly MessengerMessage[]): MessengerMessage[] {
  const messageById = new Map(messages.map((message) => [message.id, message]));
  return [...messageById.values()].sort((one, other) => timeOf(one) - timeOf(other) || one.id - other.id);
}

const timeOf = ({ date }: MessengerMessage) => Date.parse(date) || 0;
