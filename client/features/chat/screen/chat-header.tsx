import { useTranslation } from "~/client/i18n/use-translation";
import { PageHeader } from "~/client/ui/page-header";
import { useConversations } from "../chat-api";
import { isDraftSession, resolveSessionKey, sessionOf } from "../chat-records";
import { ChatStore } from "../chat-store";
import { SessionMenu } from "../sessions/session-actions";
import { sessionLabel } from "../sessions/session-rows";

/** What the chat is about, and what can be done to it. */
export function ChatHeader({ sessionKey }: { sessionKey: string }) {
  const { t } = useTranslation("chat");
  const id = ChatStore((state) => resolveSessionKey(state, sessionKey));
  const messages = ChatStore((state) => sessionOf(state, sessionKey).messages);
  const { items } = useConversations();
  if (isDraftSession(id)) return <PageHeader title={t("session.newChat")} />;
  const conversation = items.find((one) => one.id === id);
  const label = sessionLabel(conversation, messages) ?? t("session.untitled");
  return <PageHeader title={label} menu={<SessionMenu id={id} label={label} />} />;
}
