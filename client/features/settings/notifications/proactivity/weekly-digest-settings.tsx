/*
 * Shows the settings of the weekly digest: a switch, the day and time it comes, and a button to
 * send it now. The three values are separate preferences, so day and time remain stored while the
 * digest is off. Unlike the daily digest, there is no automatic time to choose here.
 */
import { usePreference } from "~/client/api/preference-settings";
import { PreferenceRow } from "~/client/features/settings/preference-row";
import { ChoiceSelect, onOff } from "~/client/features/settings/setting-row";
import { useTranslation } from "~/client/i18n/use-translation";
import { SettingsGroup, SettingsRow } from "~/client/ui/settings-layout";
import { SendNowRow } from "./send-now-row";
import { TimeInput } from "./time-input";
import { useSendDigestNow } from "./use-send-brief";

/** Monday first. */
const weekdays = ([0, 1, 2, 3, 4, 5, 6] as const).map(
  (value) => ({ value, text: `notifications.weekdays.${value}` }) as const,
);

/**
 * The switch is a PreferenceRow and saves by itself; this component reads the same preference
 * again to know whether day and time can be changed.
 */
export function WeeklyDigestSettings() {
  const { t } = useTranslation("settings");
  // This one isDisabled stands for the day and the time as well. Sending now depends on neither
  // value: the button stays usable with the digest turned off.
  const { value: isOn, isDisabled } = usePreference("weekly_enabled");
  const { value: day, set: setDay } = usePreference("weekly_day");
  const { value: time, set: setTime } = usePreference("weekly_time");
  const sendNow = useSendDigestNow("weekly");
  return (
    <SettingsGroup label={t("notifications.weeklyGroup")}>
      <PreferenceRow
        name="weekly_enabled"
        label="notifications.digestLabel"
        hint="notifications.digestHint"
        control={onOff}
      />
      <SettingsRow label={t("notifications.weeklyWhenLabel")} description={t("notifications.weeklyWhenHint")}>
        <ChoiceSelect
          aria-label={t("notifications.weeklyDayLabel")}
          value={day}
          choices={weekdays}
          disabled={isDisabled || !isOn}
          onChange={setDay}
        />
        <TimeInput
          aria-label={t("notifications.weeklyTimeLabel")}
          value={time}
          disabled={isDisabled || !isOn}
          onChange={setTime}
        />
      </SettingsRow>
      <SendNowRow
        label="notifications.weeklySendLabel"
        hint="notifications.weeklySendHint"
        action={sendNow}
      />
    </SettingsGroup>
  );
}
