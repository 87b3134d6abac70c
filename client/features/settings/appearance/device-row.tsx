import { type UiPreferences, UiPreferencesStore } from "~/client/base/ui-preferences";
import { type SettingEntry, SettingRow } from "../setting-row";

/** A choice that this device keeps, as a line of a table. */
export type DeviceEntry = SettingEntry<UiPreferences>;

export function DeviceRow({ name, ...row }: DeviceEntry) {
  const value = UiPreferencesStore((choices) => choices[name]);
  return (
    <SettingRow
      {...row}
      value={value}
      onChange={(chosen) => UiPreferencesStore.setState({ [name]: chosen })}
    />
  );
}
