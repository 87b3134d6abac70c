/*
 * Loads the usage report for the chosen period and lays it out as total tiles followed by three
 * tables, by model, by day and by user. The tables share one component and differ in their rows
 * and in how a row's key is turned into text. Amounts stay in dollars in the report and are
 * converted only when shown, through the money function from the parent.
 */
import { formatCalendarDay, formatNumber, formatShortNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { LoadError } from "~/client/ui/load-error";
import { Skeleton } from "~/client/ui/skeleton";
import { type UsageReport, useUsageQuery } from "../endpoints/usage";
import { StatTile, StatTiles } from "../parts/stat-tiles";
import { formatRatioPercent } from "../parts/usage-formats";
import { type UsageSearch, usageParams } from "./usage-period";
import { UsageTable } from "./usage-table";
import type { useUsageMoney } from "./use-usage-money";

/**
 * Derived from the hook's return type, so whatever useUsageMoney returns can be spread into this
 * component without a second list of props.
 */
type UsageBodyProps = ReturnType<typeof useUsageMoney> & { search: UsageSearch };

export function UsageBody({ search, money, costHint }: UsageBodyProps) {
  const { t } = useTranslation("admin");
  const { data: report, isError, refetch } = useUsageQuery(usageParams(search));
  // A report that is there is shown even if isError is set too. Without one, an error offers a
  // retry, and anything else counts as still loading.
  if (!report) {
    return isError ? (
      <LoadError onRetry={() => void refetch()} />
    ) : (
      <div aria-busy className="flex flex-col gap-9">
        <Skeleton className="h-19" />
        <Skeleton className="h-96" />
      </div>
    );
  }
  // Keys are made readable per table: a model key such as "a:b" becomes "a · b", and an empty user
  // key is shown under the label for background use instead of as a blank cell.
  return (
    <>
      <UsageTotals totals={report.totals} money={money} costHint={costHint} />
      <UsageTable
        title={t("usage.byModel")}
        keyLabel={t("usage.model")}
        rows={report.by_model}
        renderKey={(key) => key.replaceAll(":", " · ")}
        money={money}
      />
      <UsageTable
        title={t("usage.byDay")}
        keyLabel={t("usage.day")}
        rows={report.by_day}
        renderKey={formatCalendarDay}
        money={money}
      />
      <UsageTable
        title={t("usage.byUser")}
        keyLabel={t("usage.user")}
        rows={report.by_user}
        renderKey={(key) => key || t("usage.background")}
        money={money}
      />
    </>
  );
}

type UsageTotalsProps = Omit<UsageBodyProps, "search"> & Pick<UsageReport, "totals">;

/**
 * Input and output tokens share one tile as "input / output" in short form, with a hint to tell
 * them apart. The cache tile shows the hit ratio as a percentage and the number of tokens read
 * from the cache below it.
 */
function UsageTotals({ totals, money, costHint }: UsageTotalsProps) {
  const { t } = useTranslation("admin");
  const { cost_usd, calls, input_tokens, output_tokens, cache_hit_ratio, cache_read_tokens } = totals;
  return (
    <StatTiles>
      <StatTile label={t("usage.cost")} value={money(cost_usd)} hint={costHint} />
      <StatTile label={t("usage.calls")} value={formatNumber(calls)} />
      <StatTile
        label={t("usage.tokens")}
        value={`${formatShortNumber(input_tokens)} / ${formatShortNumber(output_tokens)}`}
        hint={t("usage.tokensHint")}
      />
      <StatTile
        label={t("usage.cacheHit")}
        value={formatRatioPercent(cache_hit_ratio)}
        hint={t("usage.cacheHitHint", { tokens: formatShortNumber(cache_read_tokens) })}
      />
    </StatTiles>
  );
}
