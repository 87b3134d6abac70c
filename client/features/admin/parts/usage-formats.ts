import { formatExactMoney, formatPercent } from "~/client/i18n/formats";
import { addDays, dateKey } from "~/client/shared/times";

/* Figures of the console as text. Counts, days and dates have theirs in i18n/formats. */

/** Of one, such as "71%" for 0.71. A dash where there was nothing to measure. */
export const formatRatioPercent = (ratio: number | null): string =>
  ratio === null ? "—" : formatPercent(ratio * 100);

/** An amount in dollars, in the currency that costs `rate` of it. */
export const formatMoneyAtRate = (usd: number, currency: "USD" | "RUB", rate: number): string =>
  formatExactMoney(usd * rate, currency);

export const formatUsd = (usd: number): string => formatMoneyAtRate(usd, "USD", 1);

/** The calendar's date so many days ago where the user is. */
export const isoDateDaysAgo = (days = 0): string => dateKey(addDays(new Date(), -days));
