/*
 * Turns the state of a feed into what the user sees. Pending, error and empty each return early
 * and take the place of everything else. Ready and noMatches go on to the coverage footer, so it
 * also stands below a search that found nothing. The children come in already built and are shown
 * when the state is ready.
 */
import { SearchX } from "lucide-react";
import type { ReactNode } from "react";
import { SteadyCards } from "~/client/features/proposals/steady-cards";
import { useTranslation } from "~/client/i18n/use-translation";
import { BrandEyesMark } from "~/client/ui/brand";
import { Button } from "~/client/ui/button";
import { EmptyMessage } from "~/client/ui/empty-state";
import { LoadError } from "~/client/ui/load-error";
import { useFeedSearch } from "../feed-search";
import { CoverageFooter } from "../toolbar/coverage-footer";
import { FeedPlaceholder } from "./feed-placeholder";
import type { useTaskFeed } from "./use-feed";

interface FeedStateProps {
  /**
   * Asks for no more than it uses, so the results of useFeed and useTaskFeed both fit. What
   * refresh returns is left open because it is dropped.
   */
  feed: Pick<ReturnType<typeof useTaskFeed>, "state" | "coverage"> & { refresh: () => unknown };
  view: "grid" | "list";
  onClearFilters: () => void;
  /** What is listed, where there is anything. */
  children: ReactNode;
}

/** The list with the way to the rest of it, or what there is to say instead. */
export function FeedState({ feed, view, onClearFilters, children }: FeedStateProps) {
  const { t } = useTranslation("feed");
  const search = useFeedSearch();
  const { state, coverage } = feed;
  if (state === "pending") return <FeedPlaceholder view={view} />;
  if (state === "error") {
    return (
      <LoadError
        title={t("loadError.title")}
        description={t("loadError.description")}
        onRetry={() => void feed.refresh()}
      />
    );
  }
  if (state === "empty") {
    return (
      <EmptyMessage picture={<BrandEyesMark />} title={t("empty.title")} description={t("empty.body")} />
    );
  }
  // Only "ready" and "noMatches" get this far.
  return (
    <>
      {state === "noMatches" ? (
        <FeedNoMatches isPartial={coverage.isPartial} onClearFilters={onClearFilters} />
      ) : (
        <SteadyCards listed={search}>{children}</SteadyCards>
      )}
      <CoverageFooter coverage={coverage} />
    </>
  );
}

interface FeedNoMatchesProps {
  /** Not every task has been looked at. */
  isPartial: boolean;
  /**
   * Handed in, since the filters belong to whoever shows the list.
   */
  onClearFilters: () => void;
}

function FeedNoMatches({ isPartial, onClearFilters }: FeedNoMatchesProps) {
  const { t } = useTranslation("feed");
  // Part of a text key: a partial search reads "empty.noMatchesPartialTitle" and
  // "empty.noMatchesPartialBody", a full one the same keys without "Partial". Both pairs need a
  // translation.
  const texts = isPartial ? "noMatchesPartial" : "noMatches";
  return (
    <EmptyMessage icon={SearchX} title={t(`empty.${texts}Title`)} description={t(`empty.${texts}Body`)}>
      <Button variant="outline" size="sm" onClick={onClearFilters}>
        {t("empty.clearFilters")}
      </Button>
    </EmptyMessage>
  );
}
