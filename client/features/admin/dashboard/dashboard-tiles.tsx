/*
 * Turns the answer of the dashboard query into tiles for accounts, model costs, models and
 * backups. It fetches nothing and keeps no state: the whole board comes in as a prop, and numbers,
 * sums and dates are formatted before they go into the translated texts.
 */
import { formatNumber, formatShortDateTime } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import type { Dashboard } from "../endpoints/dashboard";
import { StatTile, StatTiles } from "../parts/stat-tiles";
import { formatRatioPercent, formatUsd } from "../parts/usage-formats";

/** How many are here, what the models cost, which they are, and whether there is a snapshot. */
export function DashboardTiles({ board }: { board: Dashboard }) {
  const { t } = useTranslation("admin");
  const { accounts, usage, model, backups } = board;
  // The two checks on backups are independent: available chooses between the count and the text
  // for unavailable, and last_at alone chooses the hint. With available false and a last_at
  // present, the tile says unavailable and still tells when the last one was made.
  return (
    <StatTiles>
      <StatTile
        label={t("dashboard.accounts")}
        value={formatNumber(accounts.total)}
        hint={t("dashboard.newThisWeek", { count: accounts.new_7d })}
      />
      <StatTile
        label={t("dashboard.costToday")}
        value={formatUsd(usage.cost_today_usd)}
        hint={t("dashboard.costWeek", {
          cost: formatUsd(usage.cost_7d_usd),
          cache: formatRatioPercent(usage.cache_hit_ratio_7d),
        })}
      />
      <StatTile
        label={t("dashboard.models")}
        value={model.flash}
        hint={t("dashboard.modelsHint", { pro: model.pro, fallbacks: model.fallbacks_7d })}
      />
      <StatTile
        label={t("dashboard.backupsTile")}
        value={backups.available ? formatNumber(backups.count) : t("dashboard.backups.unavailable")}
        hint={
          backups.last_at
            ? t("dashboard.lastBackup", { at: formatShortDateTime(backups.last_at) })
            : t("dashboard.noBackupYet")
        }
      />
    </StatTiles>
  );
}
