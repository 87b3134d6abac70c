import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { useConversation, useConversations } from "../chat-api";
import { isDraftSession } from "../chat-records";

/** Whose chat this is, if a member of the user's circle has it in the user's space. Null for the user's own. */
export function useMemberName(conversationId: string): { isKnown: boolean; memberName: string | null } {
  const isOwner = useCircleCapability("chat.manage");
  const { state, items } = useConversations();
  const isOwn = !isOwner || isDraftSession(conversationId);
  const listed = items.find(({ id }) => id === conversationId);
  const isUnlisted = !isOwn && state === "ready" && !listed;
  const { data: fetched, isError } = useConversation(isUnlisted ? conversationId : null);
  const conversation = listed ?? fetched;
  return {
    isKnown: isOwn || conversation !== undefined || isError,
    memberName: isOwn ? null : conversation?.by?.name.trim() || null,
  };
}
