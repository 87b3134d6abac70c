/*
 * Draws the column of conversations: a bar of filters where the screen is wide enough, and below
 * it a scrolling area with the rows. The rows read their data from useMailThreads themselves, so
 * the filters handed in from outside reach the bar alone. Loading, failure and emptiness are
 * settled in that order before any row is drawn, and further pages come by a button below the
 * rows.
 */
import { memo } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { LoadError } from "~/client/ui/load-error";
import { useSidebarTier } from "~/client/ui/use-sidebar-tier";
import { VirtualList } from "~/client/ui/virtual-list";
import { ListFilters, type ListFiltersProps } from "./list-filters";
import { MailRow } from "./mail-row";
import type { MailThread } from "./mail-threads";
import { useMailThreads } from "./use-mail-threads";

/**
 * A first guess for VirtualList, the same for every row whatever tags it carries.
 */
const rowPx = 74;

export function MailList(filters: ListFiltersProps) {
  // A phone has no room for a second line of filters: there they stand with the others.
  const isPhone = useSidebarTier() === "phone";
  return (
    <>
      {!isPhone && (
        <div className="flex h-13 shrink-0 items-center gap-0.5 ps-3.5 pe-3">
          <ListFilters {...filters} />
        </div>
      )}
      <div className="min-h-0 flex-1 overflow-y-auto overscroll-contain px-1 pb-4 md:px-2">
        <MailRows />
      </div>
    </>
  );
}

function MailRows() {
  const { t } = useTranslation("mail");
  const { threads, state, isNarrowed, retry, hasMore, isLoadingMore, loadMore } = useMailThreads();
  if (state === "loading") {
    return <ListPlaceholder label={t("list.label")} lines={3} leadingClassName="size-8" />;
  }
  if (state === "error") {
    return <LoadError title={t("empty.errorTitle")} description={t("empty.errorBody")} onRetry={retry} />;
  }
  // An empty list is told apart by isNarrowed: a search, the unread filter or the snoozed filter
  // says that nothing matches. A chosen source alone doesn't count as narrowing, so it gets the
  // words for an empty list.
  if (threads.length === 0) {
    return (
      <p className="px-6 py-12 text-balance text-center text-muted text-sm">
        {t(isNarrowed ? "list.noMatches" : "list.empty")}
      </p>
    );
  }
  // In the "partial" state the loaded rows stay, and the alert joins the button, which can be
  // pressed again. A search has no further pages, so it shows neither.
  return (
    <>
      <Rows threads={threads} />
      {hasMore && (
        <div className="flex flex-col items-center gap-3 pt-3">
          {state === "partial" && <FormAlert message={t("empty.errorTitle")} />}
          <Button variant="outline" size="sm" busy={isLoadingMore} onClick={loadMore}>
            {t("list.loadMore")}
          </Button>
        </div>
      )}
    </>
  );
}

/** Nothing of the list changes when one of its mails is opened, apart from that row. */
const Rows = memo(function Rows({ threads }: { threads: readonly MailThread[] }) {
  const { t } = useTranslation("mail");
  return (
    <VirtualList
      hasRowKeys
      aria-label={t("list.label")}
      items={threads}
      itemKey={threadKey}
      estimateHeight={() => rowPx}
    >
      {row}
    </VirtualList>
  );
});

/**
 * Both functions stand outside the component, so they are the same at each drawing. The key is the
 * id of the mail that is shown: once another mail leads the conversation, its row has a new key.
 */
const threadKey = ({ mail }: MailThread) => mail.id;
const row = (thread: MailThread) => <MailRow thread={thread} />;
