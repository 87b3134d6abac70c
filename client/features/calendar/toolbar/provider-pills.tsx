/*
 * Shows one pill for each option and marks the one equal to the value. The choice is held by the
 * caller: a click only reports its option through onChange.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import type { CalendarProvider } from "../calendar-api";

/**
 * Generic so that a caller who offers no "all" isn't handed it by onChange either.
 */
interface ProviderPillsProps<Option extends CalendarProvider | "all"> {
  options: readonly Option[];
  value: Option;
  onChange: (option: Option) => void;
}

/** Asks which calendar is meant. */
export function ProviderPills<Option extends CalendarProvider | "all">({
  options,
  value,
  onChange,
}: ProviderPillsProps<Option>) {
  const { t } = useTranslation("calendar");
  return (
    <SegmentedGroup label={t("editor.providerLabel")}>
      {options.map((option) => (
        <NavPill key={option} active={option === value} onClick={() => onChange(option)}>
          {option === "all" ? t("clear.allProviders") : t(`providers.${option as CalendarProvider}`)}
        </NavPill>
      ))}
    </SegmentedGroup>
  );
}
