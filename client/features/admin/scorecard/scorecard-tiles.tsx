/*
 * Sums up the report in four tiles: cards shown, accepted, dismissed and done for users. The
 * figures come from the overall total, with the reason and the share taken back worked out by the
 * helpers in card-rates. spanOf also serves the legend and the range select, so all three name a
 * span alike.
 */
import { formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import type { Scorecard } from "../endpoints/scorecard";
import { StatTile, StatTiles } from "../parts/stat-tiles";
import { takenBackShare, topDismissReason, weekLabel } from "./card-rates";
import { useRatioText } from "./use-ratio-text";

/** How all cards fared in all weeks that are shown. */
export function ScorecardTiles({ report: { weeks, overall } }: { report: Scorecard }) {
  const { t } = useTranslation("admin");
  const ratioText = useRatioText();
  const { total } = overall;
  // Null when nothing was dismissed, which the tile says in words instead of a share.
  const top = topDismissReason(total);
  // The tile's number leaves out what was taken back, while this share is of both together: 3 done
  // and 1 undone show as 3 with a hint of 25%. Null drops the hint.
  const takenBack = takenBackShare(total);
  return (
    <StatTiles>
      <StatTile
        label={t("scorecard.tiles.shown")}
        value={formatNumber(total.created)}
        hint={t("scorecard.tiles.shownHint", spanOf(weeks))}
      />
      <StatTile
        label={t("scorecard.tiles.accepted")}
        value={ratioText(total.rates.accepted)}
        hint={
          total.rates.undone !== null &&
          t("scorecard.tiles.acceptedHint", {
            count: total.accepted,
            undone: ratioText(total.rates.undone),
          })
        }
      />
      <StatTile
        label={t("scorecard.tiles.dismissed")}
        value={ratioText(total.rates.dismissed)}
        hint={
          top
            ? t("scorecard.tiles.dismissedHint", {
                reason: t(`scorecard.reasons.${top.reason}`),
                share: ratioText(top.share),
              })
            : t("scorecard.tiles.dismissedHintNone")
        }
      />
      <StatTile
        label={t("scorecard.tiles.doneForYou")}
        value={formatNumber(total.done_for_you)}
        hint={takenBack !== null && t("scorecard.tiles.doneForYouHint", { share: ratioText(takenBack) })}
      />
    </StatTiles>
  );
}

/** The first and the last of the weeks, as texts name them. */
export const spanOf = (weeks: readonly string[]) => ({
  from: weekLabel(weeks[0] ?? ""),
  to: weekLabel(weeks.at(-1) ?? ""),
});
