/*
 * Shows the settings of the daily digest: whether it is sent, whether its time is automatic, the
 * fixed time, and a button to send it now. One preference, digest_time, holds both the automatic
 * mode, as null, and the fixed time, as text. The switch and the time field therefore write to the
 * same place.
 */
import { usePreference } from "~/client/api/preference-settings";
import { type PreferenceEntry, PreferenceRows } from "~/client/features/settings/preference-row";
import { onOff } from "~/client/features/settings/setting-row";
import { useTranslation } from "~/client/i18n/use-translation";
import { SettingsField, SettingsGroup } from "~/client/ui/settings-layout";
import { SendNowRow } from "./send-now-row";
import { TimeInput } from "./time-input";
import { useSendDigestNow } from "./use-send-brief";

/**
 * Stored when the automatic time is turned off, and shown in the disabled field while the stored
 * time is null.
 */
const firstTime = "08:00";

/**
 * The second switch stores null for on and "08:00" for off. Null takes the place of a typed time:
 * after 07:15, turning automatic on and off again leads to 08:00.
 */
const rows: readonly PreferenceEntry[] = [
  { name: "digest_enabled", label: "digest.enabledLabel", hint: "digest.enabledHint", control: onOff },
  {
    name: "digest_time",
    label: "digest.autoLabel",
    hint: "digest.autoHint",
    control: { kind: "switch", on: null, off: firstTime },
    needs: ({ digest_enabled }) => digest_enabled,
  },
];

/** The brief of the day: at which time, or when the user's day usually begins. */
export function MorningDigestSettings() {
  const { t } = useTranslation("settings");
  const { value: isOn } = usePreference("digest_enabled");
  // A null time disables the field, so a time can be typed once the automatic mode is off and the
  // digest is on.
  const { value: time, set: setTime, isDisabled } = usePreference("digest_time");
  const sendNow = useSendDigestNow("daily");
  return (
    <SettingsGroup label={t("groups.digest")}>
      <PreferenceRows rows={rows} />
      <SettingsField label={t("digest.timeLabel")} description={t("digest.timeHint")}>
        {(control) => (
          <TimeInput
            {...control}
            value={time ?? firstTime}
            disabled={isDisabled || !isOn || !time}
            onChange={setTime}
          />
        )}
      </SettingsField>
      <SendNowRow label="digest.sendNowLabel" hint="digest.sendNowHint" action={sendNow} />
    </SettingsGroup>
  );
}
