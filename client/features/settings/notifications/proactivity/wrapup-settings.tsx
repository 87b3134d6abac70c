/*
 * Shows the settings of the wrap-up: a switch, and once it is on, the time and a button to send it
 * now. The preference wrapup_time holds either a clock time or the word for the mode after
 * Maghrib, so the mode select and the time field write to the same place.
 */
import { usePreference, useSavePreferences } from "~/client/api/preference-settings";
import { withPushKind } from "~/client/api/preference-values";
import { ChoiceSelect, onOff, SettingRow } from "~/client/features/settings/setting-row";
import { useTranslation } from "~/client/i18n/use-translation";
import { SettingsGroup, SettingsRow } from "~/client/ui/settings-layout";
import { SendNowRow } from "./send-now-row";
import { TimeInput } from "./time-input";
import { useWrapupSendAction } from "./use-send-brief";

/**
 * Stands for the whole mode of a fixed time in the select, and is the time that choosing this mode
 * stores.
 */
const firstTime = "18:30";
const afterMaghrib = "after_maghrib";

/** Choosing a mode makes it the time; any other time is one that was typed. */
const modes = [
  { value: firstTime, text: "wrapup.mode.time" },
  { value: afterMaghrib, text: "wrapup.mode.after_maghrib" },
] as const;

/** How the day is closed, and when. */
export function WrapupSettings() {
  const { t } = useTranslation("settings");
  // Turning the wrap-up on saves its push kind in the same step. Turning it off writes the one
  // flag and leaves the push kind as it was.
  const save = useSavePreferences();
  const { value: isOn, isDisabled } = usePreference("wrapup_enabled");
  // The default covers an undefined time, so the field has something to show before one is stored.
  const { value: time = firstTime, set: setTime } = usePreference("wrapup_time");
  const sendNow = useWrapupSendAction();
  // With "19:15" stored, the select gets "18:30" as its value, to show the fixed mode, while the
  // field beside it shows 19:15.
  const isAtTime = time !== afterMaghrib;
  // Whoever wants the wrap-up wants to hear of it.
  const turn = (isOn: boolean) =>
    save((stored) => ({ wrapup_enabled: isOn, ...(isOn && withPushKind("wrapup", true)(stored)) }));
  return (
    <SettingsGroup label={t("groups.wrapup")}>
      <SettingRow
        label="wrapup.enabledLabel"
        hint="wrapup.enabledHint"
        control={onOff}
        value={isOn}
        isDisabled={isDisabled}
        onChange={turn}
      />
      {isOn && (
        <>
          <SettingsRow label={t("wrapup.whenLabel")} description={t("wrapup.whenHint")}>
            <ChoiceSelect
              aria-label={t("wrapup.whenLabel")}
              value={isAtTime ? firstTime : afterMaghrib}
              choices={modes}
              onChange={setTime}
            />
            {isAtTime && <TimeInput aria-label={t("wrapup.timeLabel")} value={time} onChange={setTime} />}
          </SettingsRow>
          <SendNowRow label="wrapup.sendNowLabel" hint="wrapup.sendNowHint" action={sendNow} />
        </>
      )}
    </SettingsGroup>
  );
}
