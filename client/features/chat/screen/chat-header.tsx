/*
 * Titles the chat page from the saved conversation and the local messages, and adds the menu of
 * actions where there is a conversation to act on. A draft gets a fixed title and no menu.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { PageHeader } from "~/client/ui/page-header";
import { isDraftSession, resolveSessionKey, sessionOf } from "../chat-records";
import { ChatStore } from "../chat-store";
import { SessionActionsMenu } from "../sessions/session-actions";
import { sessionLabel } from "../sessions/session-rows";
import { useConversationRecord } from "./use-conversation-record";

interface ChatHeaderProps {
  sessionKey: string;
  isMembers: boolean;
}

/** What the chat is about, and what can be done to it. */
export function ChatHeader({ sessionKey, isMembers }: ChatHeaderProps) {
  const { t } = useTranslation("chat");
  const id = ChatStore((state) => resolveSessionKey(state, sessionKey));
  const messages = ChatStore((state) => sessionOf(state, sessionKey).messages);
  const { conversation } = useConversationRecord(id);
  if (isDraftSession(id)) return <PageHeader title={t("session.newChat")} />;
  const known = sessionLabel(conversation ?? undefined, messages);
  // Null and undefined differ here: null takes the menu away, while undefined, with no record at
  // hand, keeps it under the best label there is.
  if (conversation === null) return <PageHeader title={known ?? t("title")} />;
  const label = known ?? t("session.untitled");
  return (
    <PageHeader title={label} menu={<SessionActionsMenu id={id} label={label} isMembers={isMembers} />} />
  );
}
