/*
 * Lists each kind of card as a row with its two rate trends, last week's outcomes and main reason
 * for dismissals. The table passes the report's kinds to the rows, and a click on a row hands the
 * kind's identifier back through onOpen. Header and rows are separate grids that line up because
 * they share SCORECARD_ROW_GRID_CLASS.
 */
import { useId } from "react";
import { formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import { RowList } from "~/client/ui/row-list";
import type { Scorecard } from "../endpoints/scorecard";
import { type KindCounts, topDismissReason, weekLabel } from "./card-rates";
import { useKindName } from "./kind-names";
import { OutcomeBar } from "./outcome-bar";
import { RateTrendCell } from "./rate-trend-cell";
import { SCORECARD_ROW_GRID_CLASS } from "./scorecard-looks";
import { useRatioText } from "./use-ratio-text";

interface ScorecardTableProps {
  report: Scorecard;
  onOpen: (kind: string) => void;
}

/** Every kind of card in a row of its own, which opens its weekly counts. */
export function ScorecardTable({ report: { weeks, kinds }, onOpen }: ScorecardTableProps) {
  const { t } = useTranslation("admin");
  const titleId = useId();
  // The column titles are hidden from screen readers and on narrow screens, so the rows have to
  // name their figures themselves. Being sticky, the header needs z-20 to pass over the outcome
  // cells, which are raised to z-10.
  return (
    <section aria-labelledby={titleId} className="mt-7">
      <h2 id={titleId} className="font-medium text-base">
        {t("scorecard.table.title")}
      </h2>
      <div
        aria-hidden
        className={mergeClasses(
          SCORECARD_ROW_GRID_CLASS,
          "sticky top-0 z-20 -mx-3 mt-1.5 h-8 items-center bg-surface-app/85 px-3 text-faint text-xs backdrop-blur-md *:truncate max-lg:hidden",
          "after:absolute after:inset-x-3 after:bottom-0 after:border-border-default after:border-b",
        )}
      >
        <span>{t("scorecard.table.kind")}</span>
        <span>{t("scorecard.table.acceptance")}</span>
        <span>{t("scorecard.table.dismissRate")}</span>
        <span>{t("scorecard.table.outcomes", { week: weekLabel(weeks.at(-1) ?? "") })}</span>
        <span>{t("scorecard.table.topReason")}</span>
      </div>
      <RowList>
        {kinds.map((kind) => (
          <ScorecardKindRow key={kind.kind} counts={kind} onOpen={() => onOpen(kind.kind)} />
        ))}
      </RowList>
    </section>
  );
}

interface ScorecardKindRowProps {
  counts: KindCounts;
  /**
   * Already bound to the row's kind by the table, so the row calls it without an argument.
   */
  onOpen: () => void;
}

function ScorecardKindRow({ counts: { kind, total, by_week }, onOpen }: ScorecardKindRowProps) {
  const { t } = useTranslation("admin");
  const ratioText = useRatioText();
  // The name is for display; the identifier is what keys the row and goes to onOpen.
  const name = useKindName()(kind);
  // Undefined for a kind without weeks. The outcome cell is then left out, and lg:col-start-5
  // keeps the reason in the last column.
  const lastWeek = by_week.at(-1);
  // Counts all weeks shown, unlike the outcome bar beside it, which covers the last week.
  const top = topDismissReason(total);
  // The button's after element is stretched over the whole row, which works because the li is its
  // nearest positioned ancestor. A position on the button or the div around it would shrink the
  // clickable area. The outcome cell lies above that layer so that the pointer reaches its
  // tooltip, and therefore needs a click handler of its own.
  return (
    <li
      className={mergeClasses(
        SCORECARD_ROW_GRID_CLASS,
        "relative -mx-3 min-h-14 items-center rounded-lg px-3 py-2 text-sm transition-colors duration-fast hover:bg-surface-hover lg:py-0",
        "after:pointer-events-none after:absolute after:inset-x-3 after:bottom-0 after:border-border-subtle after:border-b last:after:hidden",
      )}
    >
      <div className="min-w-0 max-lg:col-span-2">
        <button
          type="button"
          data-slot="list-row-control"
          aria-label={t("scorecard.row.open", { kind: name })}
          className="max-w-full truncate font-medium outline-none after:absolute after:inset-0 after:rounded-lg after:outline-ring-focus after:-outline-offset-2 focus-visible:after:outline-2 rtl:leading-relaxed"
          onClick={onOpen}
        >
          {name}
        </button>
        <p className="truncate text-faint text-xs tabular-nums">
          {t("scorecard.row.shown", { count: total.created, weeks: formatNumber(by_week.length) })}
        </p>
      </div>
      <RateTrendCell weeks={by_week} rate="accepted" title={t("scorecard.table.acceptance")} />
      <RateTrendCell weeks={by_week} rate="dismissed" title={t("scorecard.table.dismissRate")} />
      {lastWeek && (
        // biome-ignore lint/a11y/noStaticElementInteractions: The row's button does the same; this only lies above it.
        // biome-ignore lint/a11y/useKeyWithClickEvents: As above.
        <div className="relative z-10 min-w-0 cursor-pointer max-lg:col-span-2" onClick={onOpen}>
          <OutcomeBar week={lastWeek} />
          <p className="truncate text-faint text-xs tabular-nums">
            {t("scorecard.row.shownInWeek", { count: lastWeek.created, week: weekLabel(lastWeek.week) })}
          </p>
        </div>
      )}
      <p
        className={mergeClasses(
          "text-balance text-subtitle leading-snug max-lg:col-span-2 lg:col-start-5 rtl:leading-relaxed",
          top ? "text-muted" : "text-faint",
        )}
      >
        {top
          ? t("scorecard.row.reasonShare", {
              reason: t(`scorecard.reasons.${top.reason}`),
              share: ratioText(top.share),
            })
          : t("scorecard.row.noReasons")}
      </p>
    </li>
  );
}
