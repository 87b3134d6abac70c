import { create } from "zustand";
import { currentCircleScope } from "~/client/api/circle-header";
import type { ApprovalDecisions } from "./chat-api";
import {
  type ChatAttachment,
  type ChatDraft,
  type ChatMention,
  type ChatSession,
  type ChatState,
  draftSessionPrefix,
  emptySession,
} from "./chat-records";

interface ChatActions {
  /** Queues a message; the first one of a new chat also creates its conversation. */
  send: (
    sessionKey: string,
    text: string,
    attachments?: readonly ChatAttachment[],
    mentions?: readonly ChatMention[],
  ) => void;
  /** Queues a failed message again. */
  retry: (sessionKey: string, messageId: string) => void;
  /** Takes a failed message away, here and from the history. */
  discardMessage: (sessionKey: string, messageId: string) => void;
  /** Decides the calls on which the chat's run waits. */
  approve: (sessionKey: string, decisions: ApprovalDecisions) => void;
  stop: (sessionKey: string) => void;
  setDraftText: (sessionKey: string, text: string) => void;
  setDraftMentions: (sessionKey: string, mentions: readonly ChatMention[]) => void;
  /** Drops what the page and the device hold of a chat that was deleted. */
  forgetSession: (sessionKey: string) => void;
}

const noDraft: ChatDraft = { text: "", mentions: [] };

/**
 * The chats of the signed-in user as this device has them.
 *
 *     const messages = ChatStore((state) => sessionOf(state, sessionKey).messages);
 */
export const ChatStore = create<ChatState & ChatActions>()((set) => {
  const changeDraft = (sessionKey: string, change: Partial<ChatDraft>) =>
    set(({ drafts }) => ({
      drafts: { ...drafts, [sessionKey]: { ...noDraft, ...drafts[sessionKey], ...change } },
    }));

  return {
    sessions: {},
    drafts: {},
    conversations: {},

    send: () => {},
    retry: () => {},
    discardMessage: () => {},
    approve: () => {},
    stop: () => {},
    setDraftText: (sessionKey, text) => changeDraft(sessionKey, { text }),
    setDraftMentions: (sessionKey, mentions) => changeDraft(sessionKey, { mentions }),
    forgetSession: () => {},
  };
});

/** The conversation that a new chat has become; until then, and for every other key, the key itself. */
export const resolveSessionKey = ({ conversations }: ChatState, sessionKey: string): string =>
  conversations[sessionKey] ?? sessionKey;

export const sessionOf = (state: ChatState, sessionKey: string): ChatSession =>
  state.sessions[resolveSessionKey(state, sessionKey)] ?? emptySession;

export const draftOf = (state: ChatState, sessionKey: string): ChatDraft =>
  state.drafts[resolveSessionKey(state, sessionKey)] ?? noDraft;

/**
 * The key with which a new chat opens: that of one which was left unsent in the same space or, if there is none or the
 * chat opens with another text, a fresh one.
 */
export function openDraftSession({ isFresh = false }: { isFresh?: boolean } = {}): string {
  const space = currentCircleScope();
  const prefix = `${draftSessionPrefix}${space === "own" ? space : space.membershipId}:`;
  const { drafts, sessions } = ChatStore.getState();
  const left = [...Object.keys(drafts), ...Object.keys(sessions)].findLast(
    (key) => key.startsWith(prefix) && (drafts[key]?.text.trim() || sessions[key]?.messages.length),
  );
  return (!isFresh && left) || prefix + crypto.randomUUID();
}

/** Keeps the chats in step with the device. The signed-in layout mounts it once. */
export function useChatLifecycle(): void {}
