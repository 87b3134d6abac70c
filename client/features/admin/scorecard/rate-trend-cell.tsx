/*
 * Shows one rate of one kind of cards as a sparkline, with the latest value and its change beside
 * it. The line and the figures come from the same weeks through rateSeries and rateTrend, so they
 * end on the same week.
 */
import { Minus, TrendingDown, TrendingUp } from "lucide-react";
import { formatSeries, formatSignedChange } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses, rtlMirrorClass } from "~/client/ui/classes";
import { rateSeries, rateTrend, type WeekCounts, weekLabel } from "./card-rates";
import { Sparkline } from "./sparkline";
import { useRatioText } from "./use-ratio-text";

interface RateTrendCellProps {
  weeks: readonly WeekCounts[];
  /**
   * Picks the rate out of each week and also the sparkline's tone, so a further rate needs its own
   * entry in SPARKLINE_TONE_CLASSES.
   */
  rate: "accepted" | "dismissed";
  title: string;
}

/** How a rate has moved week by week, where it stands, and by how much it has just changed. */
export function RateTrendCell({ weeks, rate, title }: RateTrendCellProps) {
  const { t } = useTranslation("admin");
  const ratioText = useRatioText();
  const { value, change } = rateTrend(weeks, rate);
  // No change and an unknown one both fall to Minus, but the line with the icon is left out for
  // null, so Minus appears for 0 alone.
  const Icon = !change ? Minus : change > 0 ? TrendingUp : TrendingDown;
  // Spells out each week for the sparkline's label, as the drawing itself says nothing to a screen
  // reader.
  const values = formatSeries(weeks.map(({ week, rates }) => `${weekLabel(week)} ${ratioText(rates[rate])}`));
  return (
    <div className="min-w-0">
      <p aria-hidden className="text-faint text-xs lg:hidden">
        {title}
      </p>
      <div className="flex items-center gap-2">
        <Sparkline
          values={rateSeries(weeks, rate)}
          tone={rate}
          label={t("scorecard.row.trend", { label: title, values })}
        />
        <div className="w-21 shrink-0 whitespace-nowrap text-end tabular-nums">
          <p className="font-medium">{ratioText(value)}</p>
          {change !== null && (
            <p className="flex items-center justify-end gap-1 text-faint text-xs">
              <Icon aria-hidden className={mergeClasses("size-3", rtlMirrorClass)} strokeWidth={1.75} />
              {t("scorecard.row.change", { change: formatSignedChange(change) })}
            </p>
          )}
        </div>
      </div>
    </div>
  );
}
