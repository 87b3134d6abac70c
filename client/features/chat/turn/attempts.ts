import { abortableDelay } from "~/client/api/event-stream";
import { onServiceBack } from "~/client/base/outage";
import { AuthSessionStore } from "~/client/base/session";
import { type ChatSession, type ChatState, resolveSessionKey, sessionOf } from "../chat-records";
import { type Change, moveDraft } from "./state-changes";

/** The store as the turns see it: they call none of its actions. */
export interface ChatStateStore {
  getState: () => ChatState;
  setState: (change: (state: ChatState) => Partial<ChatState>) => void;
  subscribe: (listener: (state: ChatState, before: ChatState) => void) => void;
}

export function changeSession({ setState }: ChatStateStore, sessionKey: string, change: Change): void {
  setState((state) => ({
    sessions: {
      ...state.sessions,
      [resolveSessionKey(state, sessionKey)]: change(sessionOf(state, sessionKey)),
    },
  }));
}

const attempts = new Map<string, Attempt>();

/** This page's work on the messages of one chat. Given up, it changes nothing more, however late an answer comes. */
export type Attempt = ReturnType<typeof createAttempt>;

function createAttempt(store: ChatStateStore, sessionKey: string) {
  const controller = new AbortController();
  const { signal } = controller;
  let wake = () => {};
  return {
    signal,
    /** The chat's conversation or, until it has one, its draft key. */
    sessionKey: () => resolveSessionKey(store.getState(), sessionKey),
    read: (): ChatSession => sessionOf(store.getState(), sessionKey),
    change(change: Change): void {
      signal.throwIfAborted();
      changeSession(store, sessionKey, change);
    },
    /** The new chat has got its conversation. */
    become(conversationId: string): void {
      signal.throwIfAborted();
      attempts.delete(sessionKey);
      attempts.set(conversationId, this);
      store.setState((state) => moveDraft(state, sessionKey, conversationId));
    },
    /** Waits, unless there is a reason to look again at once. Without a session there is nobody to ask. */
    async pause(ms: number): Promise<void> {
      do {
        const woken = new Promise<void>((resolve) => {
          wake = resolve;
        });
        await Promise.race([abortableDelay(ms, signal), woken]);
      } while (AuthSessionStore.getState().token === null);
    },
    wake: () => wake(),
    abort: () => controller.abort(),
  };
}

export const attemptOn = ({ getState }: ChatStateStore, sessionKey: string): Attempt | undefined =>
  attempts.get(resolveSessionKey(getState(), sessionKey));

export function beginAttempt(store: ChatStateStore, sessionKey: string): Attempt {
  const key = resolveSessionKey(store.getState(), sessionKey);
  const attempt = createAttempt(store, key);
  attempts.set(key, attempt);
  return attempt;
}

export function endAttempt(attempt: Attempt): void {
  attempt.abort();
  for (const [key, one] of attempts) if (one === attempt) attempts.delete(key);
}

export function endAllAttempts(): void {
  for (const attempt of attempts.values()) endAttempt(attempt);
}

function wakeAll(): void {
  for (const attempt of attempts.values()) attempt.wake();
}

onServiceBack(wakeAll);
AuthSessionStore.subscribe(({ token }, before) => {
  if (token !== null && before.token === null) wakeAll();
});
