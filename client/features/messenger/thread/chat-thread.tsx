import type { MessengerDialog } from "~/client/shared/chats/chats-api";
import { ChatHeader } from "../header/chat-header";

export interface ChatThreadProps {
  chat: MessengerDialog;
  onClose: () => void;
  /** Whether it has the whole page. */
  expanded: boolean;
  onToggleExpanded: () => void;
  /** Whether the newest messages are on screen. It begins with them. */
  onAtEndChange: (isAtEnd: boolean) => void;
}

/** The open chat: what was said in it, and where one answers. */
export function ChatThread({ chat, onClose, expanded, onToggleExpanded }: ChatThreadProps) {
  return <ChatHeader chat={chat} onClose={onClose} expanded={expanded} onToggleExpanded={onToggleExpanded} />;
}
