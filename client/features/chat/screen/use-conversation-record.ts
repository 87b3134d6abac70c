import { isNotFound } from "~/client/api/errors";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { type Conversation, useConversation, useConversations } from "../chat-api";
import { isDraftSession, sessionOf } from "../chat-records";
import { ChatStore } from "../chat-store";

interface ConversationRecord {
  /** Null if the service has none, undefined until it has said. */
  conversation: Conversation | null | undefined;
  /** Why it couldn't be read. */
  error: Error | null;
  retry: () => void;
}

/** What the service says of a chat. Only the newest ones are in the list. */
export function useConversationRecord(conversationId: string): ConversationRecord {
  const { state, items } = useConversations();
  const listed = items.find(({ id }) => id === conversationId);
  const isUnlisted = !isDraftSession(conversationId) && state !== "loading" && !listed;
  const { data: fetched, error, refetch } = useConversation(isUnlisted ? conversationId : null);
  const isGone = isNotFound(error);
  return {
    conversation: listed ?? (isGone ? null : fetched),
    error: listed || fetched || isGone ? null : error,
    retry: () => void refetch(),
  };
}

/**
 * Whose chat this is, if a member of the user's circle has it in the user's space; null for the user's own. Undefined
 * until that is known: nobody writes into a member's chat by mistake.
 */
export function useMemberName(conversationId: string): string | null | undefined {
  const isOwner = useCircleCapability("chat.manage");
  const isWrittenHere = ChatStore((state) => sessionOf(state, conversationId).messages.length > 0);
  const { conversation } = useConversationRecord(conversationId);
  // What one was writing stays in view when the chat has been deleted elsewhere.
  const isNobodys = conversation === null || isDraftSession(conversationId);
  if (!isOwner || isWrittenHere || isNobodys) return null;
  return conversation && (conversation.by?.name.trim() || null);
}
