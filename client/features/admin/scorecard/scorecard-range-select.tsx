/*
 * Chooses how many weeks the scorecard covers and writes the choice to the address. The current
 * choice comes back in through search, so nothing is kept here. Once the report is there, the
 * label also names its first and last week.
 */
import { CalendarRange } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { Select, SelectContent, SelectItem, SelectTrigger } from "~/client/ui/select";
import { SCORECARD_WEEK_OPTIONS } from "./scorecard-looks";
import { spanOf } from "./scorecard-tiles";
import type { ScorecardSearch } from "./use-scorecard-view";

/**
 * Stands for a period given by from. Its item is listed only during such a period and is disabled,
 * so it does not reach Number() as a choice.
 */
const custom = "custom";

interface ScorecardRangeSelectProps {
  search: ScorecardSearch;
  /** Those of the report, once it is there. */
  weeks?: readonly string[] | undefined;
}

/** How many weeks are shown. A period of one's own comes by the address alone. */
export function ScorecardRangeSelect({ search: { weeks: count, from }, weeks }: ScorecardRangeSelectProps) {
  const { t } = useTranslation("admin");
  const changeAddress = useChangeAddress();
  const window = from ? t("scorecard.filters.custom") : t("scorecard.filters.lastWeeks", { count });
  const label = weeks?.length ? t("scorecard.filters.spanWindow", { ...spanOf(weeks), window }) : window;
  // Choosing a number of weeks also clears from and to, because a from left in the address would
  // still go before the weeks.
  return (
    <Select
      value={from ? custom : String(count)}
      onValueChange={(value) => changeAddress({ weeks: Number(value), from: undefined, to: undefined })}
    >
      <SelectTrigger
        aria-label={t("scorecard.filters.rangeValue", { value: label })}
        className="h-8.5! min-w-0 text-muted text-subtitle max-md:gap-1.5 max-md:px-2.5"
      >
        <CalendarRange aria-hidden />
        <span className="truncate tabular-nums">{label}</span>
      </SelectTrigger>
      <SelectContent position="popper" align="end">
        {SCORECARD_WEEK_OPTIONS.map((option) => (
          <SelectItem key={option} value={String(option)}>
            {t("scorecard.filters.lastWeeks", { count: option })}
          </SelectItem>
        ))}
        {from && (
          <SelectItem value={custom} disabled>
            {t("scorecard.filters.custom")}
          </SelectItem>
        )}
      </SelectContent>
    </Select>
  );
}
