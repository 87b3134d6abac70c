/*
 * Offers the accent colours as pills, one for each value in accentPreferences, in a row that keeps
 * the choice on this device.
 */
import { accentPreferences } from "~/client/base/ui-preferences";
import { DeviceRow } from "./appearance/device-row";

export const AccentSetting = () => (
  <DeviceRow
    name="accentPreference"
    label="appearance.accentLabel"
    hint="appearance.accentHint"
    control={{
      kind: "pills",
      choices: accentPreferences.map((value) => ({ value, text: `appearance.accent.${value}` })),
    }}
  />
);
