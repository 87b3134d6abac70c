/*
 * Lets the user pick a calendar provider and, while the value is "orvik", shows the feed settings
 * below the row. A pick goes through choose, which clears the old copies and saves the preference.
 * Only when "orvik" was saved does findCopies fetch the copies into local state. The dialog shows
 * while that state has a total above zero, and closing it sets the state back to null.
 */
import { useState } from "react";
import { usePreference, useSavePreferences } from "~/client/api/preference-settings";
import type { UserPreferences } from "~/client/api/preference-values";
import { type CalendarCopies, getCalendarCopies } from "~/client/features/calendar/own-calendar-api";
import { useTranslation } from "~/client/i18n/use-translation";
import { SettingsGroup } from "~/client/ui/settings-layout";
import { type Choice, SettingRow } from "../setting-row";
import { CalendarCopiesDialog } from "./copies-dialog";
import { CalendarFeedSettings } from "./feed-settings";

/**
 * NonNullable strips null and undefined from the preference's type, then null is added back,
 * because here it is a choice of its own, the "auto" entry.
 */
type CalendarChoice = NonNullable<UserPreferences["calendar_provider"]> | null;

const CALENDAR_PROVIDER_OPTIONS: readonly Choice<CalendarChoice>[] = [
  { value: null, text: "calendar.options.auto" },
  { value: "google", text: "calendar.options.google" },
  { value: "outlook", text: "calendar.options.outlook" },
  { value: "orvik", text: "calendar.options.orvik" },
];

/** Where new events go. Whoever keeps them in ORVIK can have its calendar on the phone, and their copies taken back. */
export function CalendarSettings() {
  const { t } = useTranslation("settings");
  const [copies, setCopies] = useState<CalendarCopies | null>(null);
  // The default only replaces undefined, so a preference without a value selects the "auto" entry.
  const { value = null, isDisabled } = usePreference("calendar_provider");
  const save = useSavePreferences();
  const isOnlyInOrvik = value === "orvik";

  function choose(calendar: CalendarChoice): void {
    // Cleared before the save, so a list fetched for an earlier choice can't show again while the
    // new one is on its way.
    setCopies(null);
    save({ calendar_provider: calendar }, { onSuccess: () => calendar === "orvik" && findCopies() });
  }

  async function findCopies(): Promise<void> {
    // Where nobody knows of any copies there is nothing to ask.
    setCopies(await getCalendarCopies().catch(() => null));
  }

  return (
    <>
      <SettingsGroup label={t("groups.calendar")}>
        <SettingRow
          label="calendar.providerLabel"
          hint="calendar.providerHint"
          control={{ kind: "select", choices: CALENDAR_PROVIDER_OPTIONS }}
          value={value}
          isDisabled={isDisabled}
          onChange={choose}
        />
      </SettingsGroup>
      {isOnlyInOrvik && <CalendarFeedSettings />}
      {isOnlyInOrvik && copies && copies.total > 0 && (
        <CalendarCopiesDialog copies={copies} onClose={() => setCopies(null)} />
      )}
    </>
  );
}
