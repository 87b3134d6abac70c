/*
 * Chooses what stands below the scorecard's filters from the state of the view: placeholders, an
 * error with a retry, a message that there are no cards, or the tiles, legend and table of one
 * report. The view is worked out elsewhere; nothing is fetched here.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import { EmptyMessage } from "~/client/ui/empty-state";
import { LoadError } from "~/client/ui/load-error";
import { Skeleton } from "~/client/ui/skeleton";
import { OUTCOME_COLOR_CLASSES, SCORECARD_OUTCOMES } from "./scorecard-looks";
import { ScorecardTable } from "./scorecard-table";
import { ScorecardTiles, spanOf } from "./scorecard-tiles";
import type { ScorecardView } from "./use-scorecard-view";

interface ScorecardBodyProps {
  view: ScorecardView;
  /**
   * Handed on to the table, which calls it with the kind's identifier.
   */
  onOpen: (kind: string) => void;
}

export function ScorecardBody({ view, onOpen }: ScorecardBodyProps) {
  const { t } = useTranslation("admin");
  // The error's key comes from the whole catalogue rather than from the admin texts, so it needs a
  // translator that is not bound to them.
  const { t: messageOf } = useTranslation();
  // Each state returns from its own case, so a state added to ScorecardView needs one here.
  switch (view.state) {
    case "loading":
      return (
        <div aria-busy className="flex flex-col gap-9">
          <Skeleton className="h-19" />
          <Skeleton className="h-160" />
        </div>
      );
    case "error":
      return (
        <LoadError
          title={t("scorecard.error")}
          description={messageOf(view.messageKey)}
          onRetry={view.retry}
        />
      );
    case "empty":
      return <EmptyMessage title={t("scorecard.empty")} />;
    case "ready":
      return (
        <>
          <ScorecardTiles report={view.report} />
          <ScorecardLegend weeks={view.report.weeks} />
          <ScorecardTable report={view.report} onOpen={onOpen} />
        </>
      );
  }
}

/**
 * Lists the outcomes in the order of the bar's segments, including those that have no cards.
 */
function ScorecardLegend({ weeks }: { weeks: readonly string[] }) {
  const { t } = useTranslation("admin");
  // The last week is passed a second time as week, since the bars show that week alone.
  const span = spanOf(weeks);
  return (
    <div className="mt-8 flex flex-wrap items-baseline justify-between gap-x-6 gap-y-2 text-xs">
      <p className="text-faint">{t("scorecard.legendNote", { ...span, week: span.to })}</p>
      <ul aria-label={t("scorecard.legend")} className="flex flex-wrap gap-x-4 gap-y-1.5 text-muted">
        {SCORECARD_OUTCOMES.map((outcome) => (
          <li key={outcome} className="flex items-center gap-1.5">
            <span className={mergeClasses("size-2 rounded-[3px]", OUTCOME_COLOR_CLASSES[outcome])} />
            {t(`scorecard.counts.${outcome}`)}
          </li>
        ))}
      </ul>
    </div>
  );
}
