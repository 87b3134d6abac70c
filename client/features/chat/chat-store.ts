import { create } from "zustand";
import { type CircleScope, currentCircleScope } from "~/client/api/circle-header";
import { isNotFound } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { onUserLeft } from "~/client/base/session";
import { knownHistoryLength, withdrawMessage } from "./chat-api";
import {
  addToDraft,
  type CallDecision,
  type ChatAttachment,
  type ChatDraft,
  type ChatLocalMessage,
  type ChatMention,
  type ChatState,
  draftsIn,
  isDraftSession,
  noDraft,
  type PendingApproval,
  resolveSessionKey,
  sessionOf,
  spaceOf,
  turnStatus,
} from "./chat-records";
import { attemptOn, changeSession, endAllAttempts, endAttempt } from "./turn/attempts";
import { stopChatRun, submitApprovalDecisions } from "./turn/decide-and-stop";
import { dropRecords, type IsOver, keepChats, noChats } from "./turn/device-record";
import { workOn } from "./turn/send-queue";
import { discard, join, nextInLine, prune, queue, renewCalls } from "./turn/state-changes";

interface ChatActions {
  /** Queues a message. The first one of a new chat also creates its conversation. */
  send: (
    sessionKey: string,
    text: string,
    attachments?: readonly ChatAttachment[],
    mentions?: readonly ChatMention[],
    space?: CircleScope,
  ) => void;
  /** Queues a failed message again. */
  retry: (sessionKey: string, messageId: string) => void;
  /** Takes a failed message away, here and from the history. */
  discardMessage: (sessionKey: string, messageId: string) => void;
  /** Decides the calls on which the chat's run waits. */
  approve: (sessionKey: string, decisions: readonly CallDecision[]) => void;
  /** The calls have changed. */
  renewCalls: (sessionKey: string, calls: readonly PendingApproval[]) => void;
  stop: (sessionKey: string) => void;
  /** Follows a run that another device began. */
  joinRun: (conversationId: string, question: string, runId: string) => void;
  setDraftText: (sessionKey: string, text: string) => void;
  setDraftMentions: (sessionKey: string, mentions: readonly ChatMention[]) => void;
  /** Puts a text below what was left unsent. */
  addToDraft: (sessionKey: string, text: string) => void;
  /** Drops what the page and the device hold of chats that are no more. */
  forget: (isOver: IsOver) => void;
}

/**
 * The chats of the signed-in user, as far as this device has them.
 *
 *     const messages = ChatStore((state) => sessionOf(state, sessionKey).messages);
 */
export const ChatStore = create<ChatState & ChatActions>()((set, get) => {
  function changeDraft(sessionKey: string, change: Partial<ChatDraft>): void {
    const key = resolveSessionKey(get(), sessionKey);
    const space = spaceOf(get(), key) ?? currentCircleScope();
    set(({ drafts }) => ({ drafts: { ...drafts, [key]: { ...noDraft, ...drafts[key], ...change, space } } }));
  }

  function enqueue(sessionKey: string, message: ChatLocalMessage): void {
    const historyLength = isDraftSession(sessionKey) ? 0 : knownHistoryLength(sessionKey);
    changeSession(ChatStore, sessionKey, queue({ historyLength, ...message }, Date.now()));
    set(({ sessions }) => ({ sessions: prune(sessions) }));
    workOn(ChatStore, sessionKey);
  }

  const messageIn = (sessionKey: string, messageId: string) =>
    sessionOf(get(), sessionKey).messages.find(({ id }) => id === messageId);

  return {
    ...noChats,

    // Somebody may press Enter while the page is on its way to another space.
    send(sessionKey, typed, attachments = [], mentions = [], space = spaceOf(get(), sessionKey)) {
      const text = typed.trim();
      if (text === "") return;
      enqueue(sessionKey, {
        id: crypto.randomUUID(),
        role: "user",
        text,
        at: Date.now(),
        status: "queued",
        idempotencyKey: crypto.randomUUID(),
        space: space ?? currentCircleScope(),
        ...(attachments.length > 0 && { attachments: [...attachments] }),
        ...(mentions.length > 0 && { mentions: [...mentions] }),
      });
    },
    retry(sessionKey, messageId) {
      const message = messageIn(sessionKey, messageId);
      if (message?.status !== "failed") return;
      const { idempotencyKey = crypto.randomUUID(), space = currentCircleScope() } = message;
      enqueue(sessionKey, { ...message, idempotencyKey, space });
    },
    discardMessage(sessionKey, messageId) {
      const { idempotencyKey: key, space } = messageIn(sessionKey, messageId) ?? {};
      const id = resolveSessionKey(get(), sessionKey);
      changeSession(ChatStore, sessionKey, discard(messageId));
      if (!key || isDraftSession(id)) return;
      withdrawMessage({ id, key }, { circle: space }).catch((error) => {
        // Nobody has taken it.
        if (isNotFound(error)) return;
        void showFailure(error, "chat:list.deleteFailed.error");
      });
    },
    approve(sessionKey, decisions) {
      const attempt = attemptOn(ChatStore, sessionKey);
      if (attempt) void submitApprovalDecisions(attempt, decisions);
    },
    renewCalls: (sessionKey, calls) => changeSession(ChatStore, sessionKey, renewCalls(calls)),
    stop(sessionKey) {
      const attempt = attemptOn(ChatStore, sessionKey);
      if (attempt) void stopChatRun(attempt);
    },
    joinRun(conversationId, text, runId) {
      const { messages, turn } = sessionOf(get(), conversationId);
      if (turn || messages.some((message) => message.runId === runId)) return;
      const at = Date.now();
      changeSession(ChatStore, conversationId, join({ text, runId, at, space: currentCircleScope() }, at));
      workOn(ChatStore, conversationId);
    },
    setDraftText: (sessionKey, text) => changeDraft(sessionKey, { text }),
    setDraftMentions: (sessionKey, mentions) => changeDraft(sessionKey, { mentions: [...mentions] }),
    addToDraft: (sessionKey, text) =>
      changeDraft(sessionKey, addToDraft(draftOf(get(), sessionKey), { text, mentions: [] })),
    forget(isOver) {
      const state = get();
      const isOverHere = (key: string) => isOver(key, spaceOf(state, key));
      for (const key of Object.keys(state.sessions).filter(isOverHere)) {
        const attempt = attemptOn(ChatStore, key);
        if (attempt) endAttempt(attempt);
      }
      const without = <Value>(chats: Readonly<Record<string, Value>>) =>
        Object.fromEntries(Object.entries(chats).filter(([key]) => !isOverHere(key)));
      set({ sessions: without(state.sessions), drafts: without(state.drafts) });
      dropRecords(isOver);
    },
  };
});

onUserLeft(endAllAttempts);
keepChats(ChatStore, (sessionKey) => {
  if (nextInLine(sessionOf(ChatStore.getState(), sessionKey))) workOn(ChatStore, sessionKey);
});

/** What a chat is doing. It stays the same while an answer grows. */
export const useTurnStatus = (sessionKey: string) =>
  ChatStore((state) => turnStatus(sessionOf(state, sessionKey)));

export const draftOf = (state: ChatState, sessionKey: string): ChatDraft =>
  state.drafts[resolveSessionKey(state, sessionKey)] ?? noDraft;

/**
 * The key with which a new chat opens: that of one which was left unsent in the same space or, if there is none or the
 * chat opens with another text, a fresh one.
 */
export function openDraftSession({ isFresh = false, space = currentCircleScope() } = {}): string {
  const left = isFresh ? undefined : findLeft(ChatStore.getState(), space);
  return left ?? draftsIn(space) + crypto.randomUUID();
}

/** What was left unsent may come from the device after the new chat has opened. It takes the place of an untouched one. */
export function findLeftInPlaceOf(state: ChatState, sessionKey: string): string | undefined {
  const isTouched = [state.drafts, state.sessions, state.conversations].some((known) => sessionKey in known);
  return isTouched ? undefined : findLeft(state, currentCircleScope());
}

/** A chat whose first message is on its way isn't left: it becomes a conversation by itself. */
function findLeft(state: ChatState, space: CircleScope): string | undefined {
  const prefix = draftsIn(space);
  return Object.keys({ ...state.drafts, ...state.sessions }).findLast((key) => {
    const chat = sessionOf(state, key);
    const isTouched = chat.messages.length > 0 || draftOf(state, key).text.trim() !== "";
    return key.startsWith(prefix) && isTouched && nextInLine(chat) === undefined;
  });
}
