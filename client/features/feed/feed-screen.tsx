/*
 * Lays out the feed: a header with filters and actions, and below it either the promises or the
 * tasks and cards. The address holds the search state, and a deferred copy of it feeds useFeed and
 * everything listed, while the header works with the current one. Components below read the
 * deferred copy through ListedSearchContext, so both must come from the same value. A member
 * without access to the feed gets an explanation instead.
 */
import { memo, useDeferredValue } from "react";
import { UiPreferencesStore } from "~/client/base/ui-preferences";
import { CardRoom } from "~/client/features/proposals/card-frame";
import { estimateCardHeight } from "~/client/features/proposals/card-height";
import { CardList } from "~/client/features/proposals/card-list";
import { RecapReadyBanner } from "~/client/features/recap/recap-ready-banner";
import { useTranslation } from "~/client/i18n/use-translation";
import { useActiveCircle, useCircleScreenAllowed } from "~/client/shared/circle/active-circle";
import { ContentShell } from "~/client/ui/content-shell";
import { EmptyMessage } from "~/client/ui/empty-state";
import { PageHeader } from "~/client/ui/page-header";
import { CategoryBoard } from "./board/category-board";
import { FeedItemView } from "./board/feed-item-view";
import type { FeedItem } from "./board/feed-items";
import { FeedState } from "./board/feed-state";
import { FeedTaskBoard } from "./board/status-board";
import { useFeed } from "./board/use-feed";
import {
  deriveFeedShow,
  ListedSearchContext,
  useFeedSearchWriters,
  useOfferedFeedSearch,
} from "./feed-search";
import { PromisesList } from "./promises/promises-list";
import { FeedFilters, FeedToolbarActions } from "./toolbar/feed-toolbar";

/** What the assistant is doing, has done and needs from the user. */
export function FeedScreen() {
  // The check stands in a component of its own, so that none of the hooks in Feed, useFeed among
  // them, run for someone who may not see the screen.
  const isAllowed = useCircleScreenAllowed("feed");
  return isAllowed ? <Feed /> : <NothingOpen />;
}

function Feed() {
  const { t } = useTranslation("feed");
  // The toolbar gets this undeferred search, so a typed letter or a pressed filter shows there at
  // once.
  const search = useOfferedFeedSearch();
  const { onClearFilters } = useFeedSearchWriters();
  const preferredView = UiPreferencesStore((state) => state.defaultFeedView);
  // A view named in the address wins over the stored preference, which applies only where the
  // address is silent.
  const view = search.view ?? preferredView;
  // Typing goes on while thousands are searched.
  const listed = useDeferredValue(search);
  // Taken from the deferred search and not from view above, so that the layout changes in the same
  // render as the items it is meant for.
  const listedView = listed.view ?? preferredView;
  const feed = useFeed(listed);
  const show = deriveFeedShow(listed);
  const showsPromises = show === "promises";
  // Promises come as a list whatever the view is, so they don't get the bleed of the board.
  const isBoard = listedView === "grid" && !showsPromises;
  // Takes the current search, not the deferred one: onClearFilters writes its promises flag back,
  // and an older copy could reopen a list the user has just left.
  const clearFilters = () => onClearFilters(search);
  return (
    <>
      <PageHeader
        title={t("title")}
        subtitle={t("description")}
        help={t("help")}
        filters={<FeedFilters search={search} view={view} counts={feed.counts} />}
        actions={
          <FeedToolbarActions
            search={search}
            counts={feed.counts}
            onRefresh={feed.refresh}
            canClearAll={feed.state !== "pending" && feed.state !== "error"}
          />
        }
      />
      <ContentShell bleed={isBoard}>
        <RecapReadyBanner />
        <CardRoom className="flex min-h-0 flex-1 flex-col">
          {showsPromises ? (
            <PromisesList query={listed.q ?? ""} onClearSearch={clearFilters} />
          ) : (
            <ListedSearchContext value={listed}>
              <FeedBody
                feed={feed}
                view={listedView}
                label={t(titleOf[show])}
                onClearFilters={clearFilters}
              />
            </ListedSearchContext>
          )}
        </CardRoom>
      </ContentShell>
    </>
  );
}

/**
 * FeedBody isn't rendered for promises, but the entry is needed because titleOf is indexed with
 * every FeedShow.
 */
const titleOf = {
  all: "title",
  awaiting: "toolbar.awaitingFilter",
  promises: "title",
  done: "toolbar.doneFilter",
} as const;

interface FeedBodyProps {
  feed: ReturnType<typeof useFeed>;
  view: "grid" | "list";
  label: string;
  onClearFilters: () => void;
}

/**
 * The legacy style draws from tasks and handles both views in its one board. Any other style draws
 * from items, with a separate component for grid and list. FeedState wraps all three and gets the
 * feed's state along with the way to clear the filters.
 */
function FeedBody({ feed, view, label, onClearFilters }: FeedBodyProps) {
  const { t } = useTranslation("feed");
  const compactCards = UiPreferencesStore((state) => state.compactFeedCards);
  const { style, items, tasks } = feed;
  return (
    <FeedState feed={feed} view={view} onClearFilters={onClearFilters}>
      {style === "legacy" ? (
        <FeedTaskBoard tasks={tasks} view={view} compactCards={compactCards} />
      ) : view === "grid" ? (
        <CategoryBoard items={items} compactCards={compactCards} />
      ) : (
        <>
          <h2 className="sr-only">{t("toolbar.showAll")}</h2>
          <FeedList label={label} items={items} compactCards={compactCards} />
        </>
      )}
    </FeedState>
  );
}

interface FeedListProps {
  label: string;
  items: readonly FeedItem[];
  compactCards: boolean;
}

/**
 * The memo spares the list a render when the label, the items and the card size are the same as
 * before. It compares by identity, so an items array built anew on each render would undo it.
 */
const FeedList = memo(function FeedList({ label, items, compactCards }: FeedListProps) {
  return (
    <CardList
      label={label}
      items={items}
      itemKey={({ key }) => key}
      estimateHeight={({ type }) => estimateCardHeight(type, compactCards)}
      isFirst
    >
      {(item) => <FeedItemView item={item} compactCards={compactCards} />}
    </CardList>
  );
});

/** A member whom the owner hasn't let into the tasks arrives here all the same. */
function NothingOpen() {
  const { t } = useTranslation("circle");
  const access = useActiveCircle();
  // An active circle may lack the owner's name, and any other kind of access has none. Both lead
  // to the text that names nobody.
  const owner = access.kind === "circle" ? access.ownerName : undefined;
  return (
    <ContentShell>
      <EmptyMessage
        title={t("memberView.nothingOpen.title")}
        description={
          owner ? t("memberView.nothingOpen.body", { owner }) : t("memberView.nothingOpen.bodyUnknown")
        }
      />
    </ContentShell>
  );
}
