import { ConnectivityStore } from "~/client/base/connectivity";
import type { ComposerPrefill } from "~/client/shared/composer-prefill";
import { ChatStore } from "./chat-store";
import type { SendMessage } from "./use-composer";

/** What one can do in a chat. */
export function chatActions(sessionKey: string) {
  const { send, retry, discardMessage } = ChatStore.getState();
  return {
    onSend: ((...message) => send(sessionKey, ...message)) satisfies SendMessage,
    onRetry: (messageId: string) => retry(sessionKey, messageId),
    onDelete: (messageId: string) => discardMessage(sessionKey, messageId),
  };
}

/** Takes the text with which another screen opens the chat. It waits below what was left unsent there. */
export function beginWith(sessionKey: string, { text, send: isSent }: ComposerPrefill): void {
  const chats = ChatStore.getState();
  if (isSent && !ConnectivityStore.getState().offline) chats.send(sessionKey, text);
  else chats.addToDraft(sessionKey, text);
}
