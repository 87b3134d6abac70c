import { useTranslation } from "~/client/i18n/use-translation";
import { formatRatioPercent } from "../parts/usage-formats";

/** Writes a ratio, and says so where there was nothing to measure. */
export function useRatioText() {
  const { t } = useTranslation("admin");
  return (ratio: number | null): string =>
    ratio === null ? t("scorecard.noData") : formatRatioPercent(ratio);
}
