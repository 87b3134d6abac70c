import { SearchX } from "lucide-react";
import { useDeferredValue } from "react";
import { RecapReadyBanner } from "~/client/features/recap/recap-ready-banner";
import { useTranslation } from "~/client/i18n/use-translation";
import { useActiveCircle, useCircleScreenAllowed } from "~/client/shared/circle/active-circle";
import { UiPreferencesStore } from "~/client/stores/ui-preferences";
import { BrandEyesMark } from "~/client/ui/brand";
import { Button } from "~/client/ui/button";
import { ContentShell } from "~/client/ui/content-shell";
import { EmptyMessage } from "~/client/ui/empty-state";
import { LoadError } from "~/client/ui/load-error";
import { PageHeader } from "~/client/ui/page-header";
import { CARD_ESTIMATE_PX, CategoryBoard } from "./board/category-board";
import { FeedItemView } from "./board/feed-item-view";
import { FeedPlaceholder } from "./board/feed-placeholder";
import { StatusBoard } from "./board/status-board";
import { useFeed } from "./board/use-feed";
import { CardRoom } from "./card/card-frame";
import { CardList } from "./card/card-list";
import { deriveFeedShow, useFeedSearchWriters, useOfferedFeedSearch } from "./feed-search";
import { PromisesList } from "./promises/promises-list";
import { CoverageFooter } from "./toolbar/coverage-footer";
import { FeedFilters, FeedToolbarActions } from "./toolbar/feed-toolbar";

/** What the assistant is doing, has done and needs from the user. */
export function FeedScreen() {
  const isAllowed = useCircleScreenAllowed("feed");
  return isAllowed ? <Feed /> : <NothingOpen />;
}

function Feed() {
  const { t } = useTranslation("feed");
  const search = useOfferedFeedSearch();
  const { onClearFilters } = useFeedSearchWriters();
  const preferredView = UiPreferencesStore((state) => state.defaultFeedView);
  const view = search.view ?? preferredView;
  // Typing goes on while thousands are searched.
  const listed = useDeferredValue(search);
  const listedView = listed.view ?? preferredView;
  const feed = useFeed(listed);
  const show = deriveFeedShow(listed);
  const showsPromises = show === "promises";
  const isBoard = listedView === "grid" && !showsPromises;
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
            <FeedBody feed={feed} view={listedView} label={t(titleOf[show])} onClearFilters={clearFilters} />
          )}
        </CardRoom>
      </ContentShell>
    </>
  );
}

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

function FeedBody({ feed, view, label, onClearFilters }: FeedBodyProps) {
  const { t } = useTranslation("feed");
  const compactCards = UiPreferencesStore((state) => state.compactFeedCards);
  const { state, style, items, tasks, coverage } = feed;
  if (state === "pending") return <FeedPlaceholder view={view} />;
  if (state === "error") return <FeedLoadError onRetry={() => void feed.refresh()} />;
  if (state === "empty") return <FeedEmpty />;
  if (state === "noMatches") {
    return (
      <>
        <FeedNoMatches isPartial={coverage.isPartial} onClearFilters={onClearFilters} />
        <CoverageFooter coverage={coverage} />
      </>
    );
  }
  return (
    <>
      {style === "legacy" ? (
        <StatusBoard tasks={tasks} view={view} compactCards={compactCards} />
      ) : view === "grid" ? (
        <CategoryBoard items={items} compactCards={compactCards} />
      ) : (
        <>
          <h2 className="sr-only">{t("toolbar.showAll")}</h2>
          <CardList
            label={label}
            items={items}
            itemKey={({ key }) => key}
            estimatedHeight={CARD_ESTIMATE_PX}
            isFirst
          >
            {(item) => <FeedItemView item={item} compactCards={compactCards} />}
          </CardList>
        </>
      )}
      <CoverageFooter coverage={coverage} />
    </>
  );
}

export function FeedLoadError({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation("feed");
  return (
    <LoadError title={t("loadError.title")} description={t("loadError.description")} onRetry={onRetry} />
  );
}

function FeedEmpty() {
  const { t } = useTranslation("feed");
  return <EmptyMessage picture={<BrandEyesMark />} title={t("empty.title")} description={t("empty.body")} />;
}

interface FeedNoMatchesProps {
  /** Not every task has been looked at. */
  isPartial: boolean;
  onClearFilters: () => void;
}

function FeedNoMatches({ isPartial, onClearFilters }: FeedNoMatchesProps) {
  const { t } = useTranslation("feed");
  const texts = isPartial ? "noMatchesPartial" : "noMatches";
  return (
    <EmptyMessage icon={SearchX} title={t(`empty.${texts}Title`)} description={t(`empty.${texts}Body`)}>
      <Button variant="outline" size="sm" onClick={onClearFilters}>
        {t("empty.clearFilters")}
      </Button>
    </EmptyMessage>
  );
}

/** A member whom the owner hasn't let into the tasks arrives here all the same. */
function NothingOpen() {
  const { t } = useTranslation("circle");
  const access = useActiveCircle();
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
