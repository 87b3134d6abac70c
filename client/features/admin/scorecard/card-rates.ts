import { isolated } from "~/client/i18n/formats";
import type { CardCounts, Scorecard } from "../endpoints/scorecard";
import { SCORECARD_DISMISS_REASONS, SCORECARD_OUTCOMES } from "./scorecard-looks";

/* What the screen reads out of the counts. The rates themselves are the service's. */

export type KindCounts = Scorecard["kinds"][number];
export type WeekCounts = KindCounts["by_week"][number];
type RateName = keyof CardCounts["rates"];

/** Such as "W42" for "2026-W42". Two of them in a line keep their order in every language. */
export const weekLabel = (week: string): string => isolated(week.slice(week.indexOf("-") + 1));

export const rateSeries = (weeks: readonly Pick<WeekCounts, "rates">[], rate: RateName): (number | null)[] =>
  weeks.map(({ rates }) => rates[rate]);

/** The latest rate, and by how many points it has changed within a week. */
export function rateTrend(weeks: readonly Pick<WeekCounts, "rates">[], rate: RateName) {
  const [value = null, before = null] = rateSeries(weeks, rate).reverse();
  const change = value === null || before === null ? null : Math.round(value * 100 - before * 100) || 0;
  return { value, change };
}

/** Why most cards were dismissed, and which part of them that was. */
export function topDismissReason({
  dismissed,
  dismiss_reasons,
}: Pick<CardCounts, "dismissed" | "dismiss_reasons">) {
  if (dismissed === 0) return null;
  const countOf = (reason: string) => dismiss_reasons[reason] ?? 0;
  const reason = SCORECARD_DISMISS_REASONS.reduce((top, one) => (countOf(one) > countOf(top) ? one : top));
  return { reason, share: countOf(reason) / dismissed };
}

/** What became of a week's cards, as far as anything did. */
export const outcomeParts = (counts: CardCounts) =>
  SCORECARD_OUTCOMES.flatMap((outcome) =>
    counts[outcome] > 0 ? { outcome, count: counts[outcome], share: counts[outcome] / counts.created } : [],
  );

/** Which part of the work that was done for users they took back. */
export function takenBackShare({
  done_for_you,
  undone_done_for_you,
}: Pick<CardCounts, "done_for_you" | "undone_done_for_you">): number | null {
  const all = done_for_you + undone_done_for_you;
  return all === 0 ? null : undone_done_for_you / all;
}
