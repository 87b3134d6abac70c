import { usePreference } from "~/client/api/preference-settings";
import {
  defaultPreferences,
  type PreferenceName,
  type UserPreferences,
} from "~/client/api/preference-values";
import { useUserPreferences } from "~/client/api/preferences";
import { type SettingEntry, SettingRow } from "./setting-row";

/** A preference that the service keeps, as a line of a table: its control, its texts and what it depends on. */
export type PreferenceEntry = SettingEntry<Pick<UserPreferences, PreferenceName>>;

/**
 * The rows of a table of preferences.
 *
 *     const answerRows: readonly PreferenceEntry[] = [
 *       { name: "recap_wrapped", label: "experimental.recapWrappedLabel", control: onOff },
 *     ];
 *     <SettingsGroup label={t("groups.recap")}><PreferenceRows rows={answerRows} /></SettingsGroup>
 */
export function PreferenceRows({ rows }: { rows: readonly PreferenceEntry[] }) {
  return rows.map((row) => <PreferenceRow key={row.name} {...row} />);
}

export function PreferenceRow({ name, needs, ...row }: PreferenceEntry) {
  const { data: preferences = defaultPreferences } = useUserPreferences();
  const { value, set, isDisabled } = usePreference(name);
  return (
    <SettingRow
      {...row}
      value={value ?? null}
      isDisabled={isDisabled || needs?.(preferences) === false}
      onChange={set}
    />
  );
}
