import { useSearch } from "@tanstack/react-router";
import { formatIsoDate } from "~/client/i18n/formats";
import type { Translate } from "~/client/i18n/use-translation";
import type { UsagePeriod } from "../endpoints/usage";
import type { DayPeriod } from "../parts/day-period";
import { isoDateDaysAgo } from "../parts/usage-formats";
import { usageSearchSchema } from "../usage-search";

/** So many days until today; a period of one's own goes before them. */
export type UsageSearch = DayPeriod & { days: number };

const usualDays = 30;

const withUsualDays = ({ days = usualDays, ...period }: Partial<UsageSearch>): UsageSearch => ({
  days,
  ...period,
});

export const useUsageSearch = (): UsageSearch =>
  useSearch({
    strict: false,
    select: (address) => withUsualDays(usageSearchSchema.parse(address)),
    structuralSharing: true,
  });

/** As it is asked for, and as it is deleted. */
export const usageParams = ({ days, from, to }: UsageSearch): UsagePeriod => ({
  days,
  ...(from && { since: from, ...(to && { until: to }) }),
});

/** Such as "30 days" or "1 Oct 2026 — 14 Oct 2026". */
export const usagePeriodLabel = ({ days, from, to }: UsageSearch, t: Translate<"admin">): string =>
  from
    ? t("usage.periodLabel", { from: formatIsoDate(from), to: formatIsoDate(to ?? isoDateDaysAgo()) })
    : t("usage.days", { count: days });
