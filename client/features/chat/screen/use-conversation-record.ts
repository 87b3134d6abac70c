import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { type Conversation, useConversation, useConversations } from "../chat-api";
import { isDraftSession, sessionOf } from "../chat-records";
import { ChatStore } from "../chat-store";

/** What the service says of a chat. Only the newest ones are in the list. */
export function useConversationRecord(conversationId: string): Conversation | undefined {
  const { state, items } = useConversations();
  const listed = items.find(({ id }) => id === conversationId);
  const isUnlisted = !isDraftSession(conversationId) && state !== "loading" && !listed;
  const { data: fetched } = useConversation(isUnlisted ? conversationId : null);
  return listed ?? fetched;
}

/**
 * Whose chat this is, if a member of the user's circle has it in the user's space; null for the user's own. Undefined
 * until that is known: nobody writes into a member's chat by mistake.
 */
export function useMemberName(conversationId: string): string | null | undefined {
  const isOwner = useCircleCapability("chat.manage");
  const isWrittenHere = ChatStore((state) => sessionOf(state, conversationId).messages.length > 0);
  const conversation = useConversationRecord(conversationId);
  if (!isOwner || isWrittenHere || isDraftSession(conversationId)) return null;
  return conversation && (conversation.by?.name.trim() || null);
}
