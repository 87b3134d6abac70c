import {
  type ChatLocalMessage,
  type ChatSession,
  type ChatState,
  type ChatSuggestion,
  type ChatTurn,
  emptySession,
  isUnsure,
  newTurn,
  type PendingApproval,
  type RunActivityEntry,
  type RunPark,
} from "../chat-records";

/*
 * What becomes of a chat while its messages take their turns:
 *
 *   queued ──► posting ──► running ──► streaming ──► done
 *                            │          │   ▲
 *                            └──► parked ───┘
 *
 *   posting to parked ── the user stops it ──► stopping ──► stopped, or failed if there was no text yet
 *
 * Whatever goes wrong for good fails the message, and the next one has its turn.
 */

export type Change = (chat: ChatSession) => ChatSession;

const maxActivityEntries = 60;

/** The message whose turn it is: the one that is under way or, if there is none, the first in line. */
export const nextInLine = ({ messages }: ChatSession): ChatLocalMessage | undefined =>
  messages.find(({ status }) => status === "sending") ?? messages.find(({ status }) => status === "queued");

/** A new message, or a failed one once more. It is the last in line. */
export const queue =
  (message: ChatLocalMessage, now: number): Change =>
  (chat) => {
    const others = chat.messages.filter(({ id }) => id !== message.id);
    const at = Math.max(now, ...others.map((other) => other.at + 1));
    const queued: ChatLocalMessage = { ...message, at, status: "queued", ...noFailure };
    return { ...chat, messages: inOrder([...others, queued]) };
  };

export const discard =
  (messageId: string): Change =>
  (chat) => ({
    ...chat,
    messages: chat.messages.filter(({ id, answerTo }) => id !== messageId && answerTo !== messageId),
  });

export const amend =
  (messageId: string, change: Partial<ChatLocalMessage>): Change =>
  (chat) => ({
    ...chat,
    messages: chat.messages.map((message) =>
      message.id === messageId ? { ...message, ...change } : message,
    ),
  });

/** queued ──► posting */
export const post =
  (messageId: string, now: number): Change =>
  (chat) => ({
    ...amend(messageId, { status: "sending", postedAt: now })(chat),
    turn: newTurn(messageId, now),
  });

/** posting ──► running. The answer to an earlier try makes room. */
export const nameRun =
  (runId: string): Change =>
  ({ messages, turn, lastCommittedRunId }) => ({
    lastCommittedRunId,
    messages: messages
      .filter(({ answerTo }) => answerTo === undefined || answerTo !== turn?.messageId)
      .map((message) => (message.id === turn?.messageId ? { ...message, runId } : message)),
    turn: turn && { ...turn, runId },
  });

/**
 * ──► running: the history ends with a question that a run is answering. It was asked elsewhere, or by a message of this
 * page that had seemed to fail or was found late.
 */
export const join =
  (asked: Pick<ChatLocalMessage, "text" | "runId" | "space" | "at">, now: number): Change =>
  (chat) => {
    const own = chat.messages.findLast(
      (message) => message.runId === asked.runId || (isUnsure(message) && message.text === asked.text),
    );
    const id = own?.id ?? `${asked.runId}-question`;
    const question: ChatLocalMessage = {
      id,
      role: "user",
      ...own,
      ...asked,
      status: "sending",
      ...noFailure,
    };
    return {
      ...chat,
      messages: inOrder([...chat.messages.filter((message) => message !== own), question]),
      turn: newTurn(id, now, asked.runId),
    };
  };

const changeTurn =
  (change: (turn: ChatTurn) => Partial<ChatTurn>): Change =>
  (chat) =>
    chat.turn ? { ...chat, turn: { ...chat.turn, ...change(chat.turn) } } : chat;

/** running ──► streaming. A stream that begins anew tells once more what is on screen already. */
export const showText = (text: string): Change =>
  changeTurn(({ buffer }) => ({ buffer: buffer.startsWith(text) ? buffer : text }));

/** An entry that comes again says how far it is, but not when it began, nor always all that it had said before. */
export const narrate = (entry: RunActivityEntry): Change =>
  changeTurn(({ activity }) => {
    const known = activity.find(({ id }) => id === entry.id);
    if (!known) return { activity: [...activity, entry].slice(-maxActivityEntries) };
    const merged = {
      ...entry,
      at: known.at,
      reasoning: entry.reasoning ?? known.reasoning,
      args: entry.args ?? known.args,
    };
    return { activity: activity.map((one) => (one === known ? merged : one)) };
  });

/** running, streaming ──► parked */
export const park = (pending: readonly PendingApproval[], key: string): Change =>
  changeTurn(() => ({ park: { key, pending: [...pending], submitting: false } }));

/** What the run waits for may change. A call that is as it was stays the same object. */
export const renewCalls =
  (calls: readonly PendingApproval[]): Change =>
  (chat) => {
    const before = chat.turn?.park?.pending ?? [];
    const known = new Map(before.map((call) => [JSON.stringify(call), call]));
    const pending = calls.map((call) => known.get(JSON.stringify(call)) ?? call);
    const isSame = pending.length === before.length && pending.every((call, index) => call === before[index]);
    return isSame ? chat : amendPark(() => ({ pending }))(chat);
  };

export const amendPark = (change: (park: RunPark) => Partial<RunPark>): Change =>
  changeTurn(({ park }) => ({ park: park && { ...park, ...change(park) } }));

/** parked ──► streaming */
export const goOn: Change = changeTurn(() => ({ park: undefined }));

/** posting to parked ──► stopping. What waits behind the turn isn't wanted any more either. */
export const stop =
  (now: number): Change =>
  (chat) => ({
    ...changeTurn(() => ({ stoppedAt: now }))(chat),
    messages: chat.messages.map((message) =>
      message.status === "queued" ? { ...message, ...failure("send_failed") } : message,
    ),
  });

/** The run couldn't be stopped. */
export const takeStopBack: Change = changeTurn(() => ({ stoppedAt: undefined }));

/** How a turn ended. What had been written until then stays. */
export interface TurnEnd {
  /** The whole answer, if the service told it. */
  text?: string;
  /** Absent when all went well; "run_cancelled" when somebody stopped the run. */
  errorCode?: string;
  errorResource?: string | undefined;
  suggestions?: ChatSuggestion[];
}

/** ──► done, stopped or failed */
export const end =
  (turnEnd: TurnEnd, now: number): Change =>
  ({ turn, ...chat }) => {
    if (!turn) return chat;
    const { errorCode, errorResource, suggestions } = turnEnd;
    const answer = answerOf(turn, turnEnd, now);
    const isStopped = errorCode === "run_cancelled" && answer !== undefined;
    const status =
      errorCode && !isStopped ? failure(errorCode, errorResource) : ({ status: "sent" } as const);
    const { messages, ...rest } = amend(turn.messageId, status)(chat);
    if (!answer) return { ...rest, messages };
    return { ...rest, messages: inOrder([...messages, answer]), suggestions, lastCommittedRunId: answer.id };
  };

/** A run that said nothing has answered all the same if it did something and came to its end. */
function answerOf(turn: ChatTurn, { text, errorCode }: TurnEnd, now: number): ChatLocalMessage | undefined {
  const { runId, messageId, buffer, activity } = turn;
  const isSilent = !text && !buffer && (errorCode !== undefined || activity.length === 0);
  if (runId === undefined || isSilent) return undefined;
  return {
    id: runId,
    role: "assistant",
    text: text || buffer,
    at: now,
    status: errorCode ? "stopped" : "sent",
    answerTo: messageId,
    ...(activity.length > 0 && { activity }),
  };
}

const failure = (errorCode: string, errorResource?: string) =>
  ({ status: "failed", errorCode, errorResource }) as const;
const noFailure = { errorCode: undefined, errorResource: undefined };

/** A page was closed. Whatever of its messages wasn't on its way by then is not sent unasked. */
export const takeUp =
  (left: readonly ChatLocalMessage[]): Change =>
  ({ messages, turn, ...chat }) => {
    const runs = new Set(left.flatMap(({ runId }) => runId ?? []));
    // One that is on its way may have been taken for another device's until now.
    const others = messages.filter(({ runId = "" }) => !runs.has(runId));
    const isAtWork = others.some(({ status }) => status === "sending");
    const all = inOrder([...others, ...left.map(failUnsent)]);
    const next = all.find(({ status }) => status === "sending");
    return {
      ...chat,
      messages: all,
      turn: isAtWork ? turn : next && newTurn(next.id, next.postedAt ?? next.at, next.runId),
    };
  };

function failUnsent(message: ChatLocalMessage): ChatLocalMessage {
  const { status, runId } = message;
  const isUnsent = status === "queued" || (status === "sending" && runId === undefined);
  return isUnsent ? { ...message, ...failure("send_failed") } : message;
}

/** Questions stand in the order in which they were asked, each with its answer. */
function inOrder(messages: readonly ChatLocalMessage[]): ChatLocalMessage[] {
  const timeOf = new Map(messages.map(({ id, at }) => [id, at]));
  const placeOf = ({ at, answerTo = "" }: ChatLocalMessage) => timeOf.get(answerTo) ?? at;
  const isAnswer = ({ answerTo }: ChatLocalMessage) => (answerTo === undefined ? 0 : 1);
  return messages.toSorted((a, b) => placeOf(a) - placeOf(b) || isAnswer(a) - isAnswer(b));
}

/** A new chat has become a conversation. What the user has typed meanwhile goes along. */
export function moveDraft(state: ChatState, draftKey: string, conversationId: string): Partial<ChatState> {
  const { [draftKey]: chat = emptySession, ...sessions } = state.sessions;
  const { [draftKey]: draft, ...drafts } = state.drafts;
  return {
    conversations: { ...state.conversations, [draftKey]: conversationId },
    sessions: { ...sessions, [conversationId]: chat },
    drafts: draft ? { ...drafts, [conversationId]: draft } : drafts,
  };
}

const maxLocalMessages = 100;
const maxPersistedSessions = 10;

/** Lets go of what the history holds as well: the older part of long chats, and all of those that were left long ago. */
export function prune(sessions: ChatState["sessions"]): ChatState["sessions"] {
  const lastTime = ({ messages }: ChatSession) => messages.at(-1)?.at ?? 0;
  const byTime = Object.entries(sessions).toSorted(([, a], [, b]) => lastTime(b) - lastTime(a));
  const pruned = byTime.map(([key, chat], index) => {
    const messages = keepNewest(chat.messages, index < maxPersistedSessions ? maxLocalMessages : 0);
    return [key, messages.length === chat.messages.length ? chat : { ...chat, messages }];
  });
  return Object.fromEntries(pruned);
}

/** Whatever the service may not have stays, however much that is. */
function keepNewest(messages: readonly ChatLocalMessage[], most: number): readonly ChatLocalMessage[] {
  const gone = new Set<string>();
  for (const { id, status, answerTo = "" } of messages) {
    const isMore = messages.length - gone.size > most;
    if (gone.has(answerTo) || (isMore && status === "sent")) gone.add(id);
  }
  return messages.filter(({ id }) => !gone.has(id));
}
