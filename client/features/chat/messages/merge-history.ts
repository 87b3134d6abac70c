import type { HistoryItem } from "../chat-api";
import type { ChatLocalMessage } from "../chat-records";

/**
 * The chat as one list: what the service keeps, and what this device knows better. A message of the device stands in
 * the place of its copy in the history, with all that the history doesn't tell.
 */
export function mergeHistory(
  history: readonly HistoryItem[],
  local: readonly ChatLocalMessage[],
): readonly ChatLocalMessage[] {
  const places = placesInHistory(history, local);
  const standIns = new Map(local.map((message, index) => [places[index], message]));
  const merged = history.map(
    (item, index) => withLongerText(standIns.get(index), item) ?? historyMessage(item, index),
  );

  // Whatever the history doesn't hold follows the message before it on this device, or stands at the end.
  const rest = local.flatMap((message, index) =>
    places[index] === undefined ? { message, after: placeBefore(places, index) ?? history.length - 1 } : [],
  );
  for (const { message, after } of rest.toReversed()) merged.splice(after + 1, 0, message);
  return merged;
}

/** Equal texts are matched from the newest end, so that an old "yes" never stands for a new one. */
function placesInHistory(history: readonly HistoryItem[], local: readonly ChatLocalMessage[]) {
  const places: (number | undefined)[] = local.map(() => undefined);
  let end = history.length;
  for (const [index, message] of [...local.entries()].toReversed()) {
    if (!mayBeInHistory(message)) continue;
    const place = history.findLastIndex((item, position) => position < end && isCopy(item, message));
    if (place < (message.historyLength ?? 0)) continue;
    places[index] = place;
    end = place;
  }
  return places.map((place) => (place === -1 ? undefined : place));
}

/** What is still on its way has no copy yet: an equal text there is another message. */
const mayBeInHistory = ({ status, runId }: ChatLocalMessage): boolean =>
  runId !== undefined || (status !== "queued" && status !== "sending");

function isCopy(
  { role, content }: HistoryItem,
  { role: localRole, text, status }: ChatLocalMessage,
): boolean {
  if ((role === "user") !== (localRole === "user")) return false;
  return (
    content === text ||
    (status === "stopped" && text !== "" && (content.startsWith(text) || text.startsWith(content)))
  );
}

function withLongerText(message: ChatLocalMessage | undefined, { content }: HistoryItem) {
  return message && content.length > message.text.length ? { ...message, text: content } : message;
}

function placeBefore(places: readonly (number | undefined)[], index: number): number | undefined {
  return places.slice(0, index).findLast((place) => place !== undefined);
}

const historyMessages = new WeakMap<HistoryItem, ChatLocalMessage>();

/** The same item gives the same message, which the list then leaves alone. */
function historyMessage(item: HistoryItem, position: number): ChatLocalMessage {
  const id = `history-${position}`;
  const known = historyMessages.get(item);
  if (known?.id === id) return known;
  const { role, content, attachments, mentions, actions } = item;
  const message: ChatLocalMessage = {
    id,
    role: role === "user" ? "user" : "assistant",
    text: content,
    at: 0,
    status: "sent",
    ...(attachments?.length && { attachmentIds: attachments }),
    ...(mentions?.length && { mentions }),
    ...(actions?.length && { actions }),
  };
  historyMessages.set(item, message);
  return message;
}
