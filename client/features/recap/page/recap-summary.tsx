/*
 * Heads the recap with its total, set large, and a line on what it counts. A partial recap also
 * says from which day it counts, and a known previous month adds what it is compared with.
 */
import { formatCalendarDate, formatMonthKey, formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import type { Recap } from "../recap-api";

export function RecapSummary({ recap }: { recap: Recap }) {
  const { t } = useTranslation("recap");
  const { total, partial, joined_on, since, previous_month } = recap;
  // Formatted once, as the stylesheet gets the length of the text and not of the number: 1234
  // written as "1,234" counts 5, separator included.
  const shown = formatNumber(total);
  return (
    <header className="@container pt-2 pb-8 md:pt-5 md:pb-11">
      <p
        dir="ltr"
        className="recap-number recap-total flex rtl:justify-end"
        style={{ "--length": shown.length }}
      >
        <span className="recap-foil">{shown}</span>
      </p>
      <div className="mt-6 flex items-baseline justify-between gap-4 md:mt-9">
        <p className="font-medium text-lg">
          {t("total", { count: total })}
          {partial && (
            <span className="text-muted">
              &nbsp;
              {t("since", { date: formatCalendarDate(joined_on ?? since, "long") })}
            </span>
          )}
        </p>
        {previous_month && (
          <p className="shrink-0 text-faint text-subtitle">
            {t("versus", { month: formatMonthKey(previous_month, false) })}
          </p>
        )}
      </div>
    </header>
  );
}
