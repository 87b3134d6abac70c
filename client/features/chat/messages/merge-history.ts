import type { HistoryItem } from "../chat-api";
import { type ChatLocalMessage, isUnsure } from "../chat-records";

/**
 * The chat as one list: what the service keeps, and what this device knows better. A message of the device stands in
 * the place of its copy in the history, with all that the history doesn't tell.
 */
export function mergeChatHistory(
  history: readonly HistoryItem[],
  local: readonly ChatLocalMessage[],
): readonly ChatLocalMessage[] {
  const places = placesInHistory(history, local);
  const standIns = new Map(local.map((message, index) => [places[index], message]));
  const merged = history.map((item, index) => {
    const standIn = standIns.get(index);
    // One that seemed to fail on its way has arrived after all.
    const isNews = standIn !== undefined && !isUnsure(standIn);
    return isNews ? withLongerText(standIn, item) : historyMessage(item, index);
  });

  // An answer that is still being heard stands at the end of the chat, as far as it has come.
  const asked = places[local.findIndex(({ status }) => status === "sending")];
  const heard = asked === undefined ? undefined : merged[asked + 1];

  // Whatever the history doesn't hold follows the message before it on this device, or stands at the end.
  const rest = local.flatMap((message, index) =>
    places[index] === undefined ? { message, after: placeBefore(places, index) ?? history.length - 1 } : [],
  );
  for (const { message, after } of rest.toReversed()) merged.splice(after + 1, 0, message);
  return heard?.role === "assistant" ? merged.filter((message) => message !== heard) : merged;
}

/**
 * The place of each local message in the history, if it has one: of a question that with the same text, of an answer
 * that behind its question. Equal texts are matched from the newest end, so that an old "yes" never stands for a new one.
 */
function placesInHistory(
  history: readonly HistoryItem[],
  local: readonly ChatLocalMessage[],
): (number | undefined)[] {
  const questions = new Map<string, number>();
  const taken = new Set<number>();
  for (const message of local.toReversed()) {
    if (message.role !== "user" || !mayBeInHistory(message)) continue;
    const oldest = isUnsure(message) ? (message.historyLength ?? 0) : 0;
    const place = history.findLastIndex(
      ({ role, content }, index) => role === "user" && content === message.text && !taken.has(index),
    );
    if (place < oldest) continue;
    questions.set(message.id, place);
    taken.add(place);
  }
  return local.map(({ id, answerTo }) => {
    if (answerTo === undefined) return questions.get(id);
    const place = (questions.get(answerTo) ?? history.length) + 1;
    return history[place] && history[place].role !== "user" ? place : undefined;
  });
}

/**
 * What is still on its way has no copy yet: an equal text there is another message. So it is for one that failed, unless
 * what was there before is known.
 */
const mayBeInHistory = (message: ChatLocalMessage): boolean =>
  isUnsure(message)
    ? message.historyLength !== undefined
    : message.runId !== undefined || message.status === "sent";

function withLongerText(message: ChatLocalMessage, { content }: HistoryItem) {
  return content.length > message.text.length ? { ...message, text: content } : message;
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
