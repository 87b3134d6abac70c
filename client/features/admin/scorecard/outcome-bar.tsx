/*
 * Draws one week's outcomes as a stacked bar and gives the same figures as text. outcomeParts
 * drops outcomes without cards; each one left gets its text once, and both the bar's label and the
 * tooltip read from those texts.
 */
import { formatSeries } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import { Tooltip, TooltipContent, TooltipTrigger } from "~/client/ui/tooltip";
import { outcomeParts, type WeekCounts, weekLabel } from "./card-rates";
import { OUTCOME_COLOR_CLASSES } from "./scorecard-looks";

/** What became of a week's cards, each outcome as wide as its part of them. */
export function OutcomeBar({ week }: { week: WeekCounts }) {
  const { t } = useTranslation("admin");
  const parts = outcomeParts(week).map(({ outcome, count }) => ({
    outcome,
    count,
    text: t("scorecard.row.barPart", { outcome: t(`scorecard.counts.${outcome}`), count }),
  }));
  const values = formatSeries(parts.map(({ text }) => text));
  // Segments start at a basis of zero and grow by their count, so 30 and 10 cards divide the free
  // width 3 to 1, while min-w-1 keeps a tiny part visible. A week without parts shows the track in
  // the color of open.
  const bar = (
    <div
      role="img"
      aria-label={t("scorecard.row.bar", { week: weekLabel(week.week), values })}
      className="flex h-5 items-center"
    >
      <div
        className={mergeClasses(
          "flex h-1.5 w-full gap-0.5 overflow-hidden rounded-full",
          parts.length === 0 && OUTCOME_COLOR_CLASSES.open,
        )}
      >
        {parts.map(({ outcome, count }) => (
          <span
            key={outcome}
            className={mergeClasses("min-w-1 basis-0", OUTCOME_COLOR_CLASSES[outcome])}
            style={{ flexGrow: count }}
          />
        ))}
      </div>
    </div>
  );
  // With no parts the tooltip would be an empty panel.
  if (parts.length === 0) return bar;
  return (
    <Tooltip>
      <TooltipTrigger asChild>{bar}</TooltipTrigger>
      <TooltipContent isPanel>
        {parts.map(({ outcome, text }) => (
          <p key={outcome}>{text}</p>
        ))}
      </TooltipContent>
    </Tooltip>
  );
}
