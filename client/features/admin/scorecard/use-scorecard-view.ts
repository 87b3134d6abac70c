/*
 * Reads the scorecard's filters from the address, turns them into the query's parameters and sums
 * up the answer as one of four states.
 */
import { useSearch } from "@tanstack/react-router";
import { errorMessageKey } from "~/client/api/error-texts";
import type { TextKey } from "~/client/i18n/catalogue";
import { type Scorecard, type ScorecardFilter, useScorecardQuery } from "../endpoints/scorecard";
import type { DayPeriod } from "../parts/day-period";
import { scorecardSearchSchema } from "../scorecard-search";

/** So many weeks until now; a period of one's own goes before them. Without an account, everybody's cards. */
export type ScorecardSearch = DayPeriod & { weeks: number; account?: string | undefined };

const usualWeeks = 8;

/**
 * The default steps in when weeks is missing or undefined.
 */
const withUsualWeeks = ({ weeks = usualWeeks, ...search }: Partial<ScorecardSearch>): ScorecardSearch => ({
  weeks,
  ...search,
});

export const useScorecardSearch = (): ScorecardSearch =>
  useSearch({
    strict: false,
    // Parsing makes a new object each time; structural sharing keeps the old one while its content
    // is the same.
    select: (address) => withUsualWeeks(scorecardSearchSchema.parse(address)),
    structuralSharing: true,
  });

export type ScorecardView =
  | { state: "loading" }
  | { state: "error"; messageKey: TextKey; retry: () => void }
  | { state: "empty" | "ready"; report: Scorecard };

/**
 * An end without a start is dropped, and weeks is sent even beside a period.
 */
const scorecardParams = ({ weeks, from, to, account }: ScorecardSearch): ScorecardFilter => ({
  weeks,
  ...(from && { since: from, ...(to && { until: to }) }),
  ...(account && { account_id: account }),
});

export function useScorecardView(search: ScorecardSearch): ScorecardView {
  const { data: report, isError, error, refetch } = useScorecardQuery(scorecardParams(search));
  // The report is looked at before the error, so figures already there stay when a later fetch
  // fails.
  if (report) return { state: report.overall.total.created === 0 ? "empty" : "ready", report };
  if (!isError) return { state: "loading" };
  return { state: "error", messageKey: errorMessageKey(error), retry: () => void refetch() };
}
