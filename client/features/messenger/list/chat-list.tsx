/*
 * Puts the search field above either the chats or the search results. The address holds the typed
 * text and the filters; useChats gives the chats, filterChats narrows them, and the difference in
 * length tells ChatFilters how many are hidden. With a query, both the filters and the rows give
 * way to FoundMessages.
 */
import { memo, useMemo } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import type { MessengerDialog } from "~/client/shared/chats/chats-api";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { QueryField } from "~/client/ui/query-field";
import { VirtualList } from "~/client/ui/virtual-list";
import { filterChats } from "./arranged-chats";
import { ChatFilters } from "./chat-filters";
import { ChatRow } from "./chat-row";
import { FoundMessages } from "./found-messages";
import { useMessengerAddress, useMessengerQuery } from "./messenger-address";
import { useChats } from "./use-chats";

/**
 * One guess for all rows, handed to VirtualList as an estimate whatever a row holds.
 */
const rowPx = 60;

/** All chats, or what was found in them. What happens in the open one leaves it alone. */
export const ChatList = memo(function ChatList({ isLoading }: { isLoading: boolean }) {
  const { t } = useTranslation("messenger");
  // The field shows q, while query decides between rows and results. An emptied field takes q out
  // of the address by writing undefined.
  const { q = "", snoozed, muted, source, show } = useMessengerAddress();
  const query = useMessengerQuery();
  const chats = useChats({ snoozed });
  // Keeps the same array while the chats and filters stay the same. Of 10 chats with 7 left,
  // ChatFilters is told 3.
  const shown = useMemo(() => filterChats(chats, { muted, source }), [chats, muted, source]);
  return (
    <>
      <div className="shrink-0 px-3 pt-3">
        <QueryField
          label={t("search.label")}
          placeholder={t("search.placeholder")}
          query={q}
          onQueryChange={(text) => show({ q: text || undefined })}
        />
        {!query && <ChatFilters hiddenCount={chats.length - shown.length} />}
      </div>
      <div className="min-h-0 flex-1 overflow-y-auto overscroll-contain px-1 pt-1.5 pb-4 md:px-3">
        {query ? <FoundMessages query={query} /> : <ChatRows chats={shown} isLoading={isLoading} />}
      </div>
    </>
  );
});

interface ChatRowsProps {
  chats: readonly MessengerDialog[];
  isLoading: boolean;
}

function ChatRows({ chats, isLoading }: ChatRowsProps) {
  const { t } = useTranslation("messenger");
  // Comes before the check for an empty list, or a list that is still loading would be announced
  // as having no chats.
  if (isLoading) return <ListPlaceholder label={t("list.label")} leadingClassName="size-10" />;
  if (chats.length === 0) {
    return <p className="px-6 py-12 text-center text-muted text-sm">{t("list.empty")}</p>;
  }
  return (
    <VirtualList
      hasRowKeys
      aria-label={t("list.label")}
      items={chats}
      itemKey={chatKey}
      estimateHeight={() => rowPx}
    >
      {row}
    </VirtualList>
  );
}

/**
 * This and row stand outside the component, so VirtualList gets the same functions on each render.
 */
const chatKey = ({ id }: MessengerDialog) => id;
const row = (chat: MessengerDialog) => <ChatRow chat={chat} />;
