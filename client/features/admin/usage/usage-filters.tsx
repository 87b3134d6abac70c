/*
 * The filter row of the usage page: currency, period and the button that clears the period's
 * figures. The period isn't kept in state here; each choice is written to the address and comes
 * back through the search prop. A start day in the address means a custom period and takes
 * precedence over the number of days.
 */
import { useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { TextInput } from "~/client/ui/input";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import { firstDay } from "../parts/day-period";
import { FilterRow } from "../parts/filter-row";
import { isoDateDaysAgo } from "../parts/usage-formats";
import { ClearUsageButton } from "./clear-usage-button";
import { USAGE_CURRENCIES, type UsageCurrency } from "./usage-currency";
import type { UsageSearch } from "./usage-period";

/** In days until today. */
const USAGE_WINDOW_DAYS = [7, 30, 90];

interface UsageFiltersProps {
  search: UsageSearch;
  currency: UsageCurrency;
  onCurrency: (currency: UsageCurrency) => void;
}

/**
 * Choosing a window removes both days from the address, as a remaining start day would keep the
 * custom period in force. Choosing the custom period does the reverse: with 30 days active, it
 * fills in the date 30 days ago and today, so the two fields open on roughly the span already on
 * screen. The number of days is kept alongside.
 */
export function UsageFilters({ search, currency, onCurrency }: UsageFiltersProps) {
  const { t } = useTranslation("admin");
  const changeAddress = useChangeAddress();
  const { days, from, to } = search;
  // Worked out anew at each render; it's the latest day either field accepts and stands in for a
  // missing end day.
  const today = isoDateDaysAgo();
  return (
    <FilterRow
      end={
        <>
          <SegmentedGroup label={t("usage.currency")}>
            {USAGE_CURRENCIES.map((one) => (
              <NavPill key={one} active={one === currency} onClick={() => onCurrency(one)}>
                {one}
              </NavPill>
            ))}
          </SegmentedGroup>
          <ClearUsageButton search={search} />
        </>
      }
    >
      <SegmentedGroup label={t("usage.window")}>
        {USAGE_WINDOW_DAYS.map((count) => (
          <NavPill
            key={count}
            active={!from && days === count}
            onClick={() => changeAddress({ days: count, from: undefined, to: undefined })}
          >
            {t("usage.days", { count })}
          </NavPill>
        ))}
        <NavPill
          active={Boolean(from)}
          onClick={() => changeAddress({ days, from: isoDateDaysAgo(days), to: today })}
        >
          {t("usage.custom")}
        </NavPill>
      </SegmentedGroup>
      {from && (
        <div className="flex items-center gap-2">
          <DayInput
            label={t("usage.from")}
            value={from}
            min={firstDay}
            max={to ?? today}
            onChange={(day) => changeAddress({ from: day })}
          />
          <span aria-hidden className="text-faint">
            –
          </span>
          <DayInput
            label={t("usage.to")}
            value={to ?? today}
            min={from}
            max={today}
            onChange={(day) => changeAddress({ to: day })}
          />
        </div>
      )}
    </FilterRow>
  );
}

/**
 * Days are ISO strings such as "2026-10-01", the format that a date input uses for its value, min
 * and max.
 */
interface DayInputProps {
  label: string;
  value: string;
  min: string;
  max: string;
  onChange: (day: string) => void;
}

/** Keeps what is being typed to itself until it is a day between the two. */
function DayInput({ label, value, onChange, ...bounds }: DayInputProps) {
  // The draft while the field is being edited; null means that the value from the address is
  // shown.
  const [typed, setTyped] = useState<string | null>(null);
  return (
    <TextInput
      type="date"
      controlSize="sm"
      className="w-auto"
      aria-label={label}
      value={typed ?? value}
      {...bounds}
      onChange={({ target }) => {
        // The draft is kept even when it's unusable. A date input reports an empty value while the
        // date is incomplete, and without the draft the old value would be put back in the middle
        // of typing.
        setTyped(target.value);
        // Only a complete day within min and max reaches the address. Anything else lasts until
        // the field loses focus, when the draft is dropped and the last accepted day returns.
        if (target.value && target.validity.valid) onChange(target.value);
      }}
      onBlur={() => setTyped(null)}
    />
  );
}
