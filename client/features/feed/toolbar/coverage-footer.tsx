/*
 * Tells how many tasks are loaded and offers a button for more, all from the coverage it is given;
 * once nothing is left to load, it draws nothing.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import type { TaskListCoverage } from "./use-task-coverage";

/** How much of the tasks is here, and the way to the rest. */
export function CoverageFooter({ coverage }: { coverage: TaskListCoverage }) {
  const { t } = useTranslation("feed");
  const { loadedCount, hasMore, isFetchingMore, isPartial, loadMoreFailed, loadMore } = coverage;
  if (!hasMore) return null;
  // A failed load outranks the partial notice, so a filtered list that failed to go on says so,
  // and the button below stays as the way to try again.
  const text = loadMoreFailed ? "loadMoreError" : isPartial ? "partial" : "loaded";
  return (
    <footer className="flex shrink-0 flex-wrap items-center justify-center gap-3 py-3 text-muted text-subtitle">
      <p role="status">{t(`coverage.${text}`, { count: loadedCount })}</p>
      <Button variant="outline" size="sm" busy={isFetchingMore} onClick={loadMore}>
        {t(isFetchingMore ? "coverage.loadingMore" : "coverage.loadMore")}
      </Button>
    </footer>
  );
}
