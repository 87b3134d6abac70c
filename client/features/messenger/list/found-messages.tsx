/*
 * Lists the messages that match a search text, one row each, and opens the chat of the row that is
 * clicked. The search gives the hits, while the arranged chat list is read only for titles, so a
 * hit whose chat isn't in that list still gets its row. Until there is an answer, a placeholder or
 * an error with a retry stands in for the list.
 */
import { formatListMoment } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { ListRow } from "~/client/ui/list-row";
import { LoadError } from "~/client/ui/load-error";
import { RowList } from "~/client/ui/row-list";
import { useMessengerSearch } from "../messenger-api";
import { ChatAvatar } from "./chat-avatar";
import { useMessengerAddress } from "./messenger-address";
import { useChats } from "./use-chats";

/** What was found in the messages of all chats. */
export function FoundMessages({ query }: { query: string }) {
  const { t } = useTranslation("messenger");
  const { show } = useMessengerAddress();
  const { data: messages, isError, refetch } = useMessengerSearch(query);
  const chats = useChats();
  // The data is tested before the error, so hits that are already there stay on screen when a
  // later request fails.
  if (!messages) {
    return isError ? (
      <LoadError onRetry={() => void refetch()} />
    ) : (
      <ListPlaceholder label={t("search.label")} leadingClassName="size-10" />
    );
  }
  if (messages.length === 0) {
    return <p className="px-6 py-12 text-center text-muted text-sm">{t("search.noMatches")}</p>;
  }
  return (
    <RowList aria-label={t("search.label")}>
      {messages.map(({ id, chat_id, chat_title, date, sender_name, text }) => {
        // The title from the chat list wins, so that a chat has the same name here as there. The
        // hit's own chat_title serves while that list is empty or lacks the chat.
        const title = chats.find((chat) => chat.id === chat_id)?.title ?? chat_title;
        // The key joins both ids, so that message 5 of one chat and message 5 of another don't
        // clash.
        return (
          <li key={`${chat_id} ${id}`}>
            <ListRow
              leading={<ChatAvatar chat={{ id: chat_id, title }} />}
              title={title}
              text={sender_name ? `${sender_name}: ${text}` : text}
              meta={formatListMoment(date)}
              onClick={() => show({ chat: chat_id, q: undefined })}
            />
          </li>
        );
      })}
    </RowList>
  );
}
