import { restoreBrowserSession } from "~/client/api/session/restore";
import { MessageMedia } from "~/client/features/messenger/media/message-media";
import { useMessengerHistory } from "~/client/features/messenger/records/chat-messages";
import { showPage } from "../show-page";

/** Every file of the chat that the address names, each as it stands in a message. */
function ChatFiles({ chatId }: { chatId: string }) {
  const { items } = useMessengerHistory(chatId);
  return (
    <main className="flex flex-wrap items-start gap-4 p-4">
      {items.map((message) => (
        <article
          key={message.id}
          aria-label={message.text}
          className="max-w-80 rounded-2xl bg-surface-assistant p-2"
        >
          <MessageMedia chatId={chatId} message={message} />
        </article>
      ))}
    </main>
  );
}

await restoreBrowserSession();
await showPage(<ChatFiles chatId={new URLSearchParams(location.search).get("chat") ?? ""} />);
