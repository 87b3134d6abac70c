/*
 * Shows when and how the assistant may interrupt: the level, the quiet hours, a daily cap, the
 * rows for meetings and the channels. The level governs much of the rest: at "off", the quiet
 * hours and the cap are disabled here, and the channel rows carry the same condition in their
 * needs. Most values are saved as soon as they are chosen, but the cap is held locally while its
 * slider moves.
 */
import { useState } from "react";
import { usePreference } from "~/client/api/preference-settings";
import {
  dailyCapMax,
  INTERRUPT_LEVELS,
  QUIET_END_CHOICES,
  QUIET_START_CHOICES,
  type UserPreferences,
  withCurrentChoice,
} from "~/client/api/preference-values";
import {
  type PreferenceEntry,
  PreferenceRow,
  PreferenceRows,
} from "~/client/features/settings/preference-row";
import { onOff, TextSelect } from "~/client/features/settings/setting-row";
import type { KeyIn } from "~/client/i18n/catalogue";
import { formatNumber, formatWallTime } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { SettingsGroup, SettingsRow } from "~/client/ui/settings-layout";
import { Slider } from "~/client/ui/slider";
import { MeetingPrepRows } from "./meeting-prep-rows";

/**
 * The condition of the channel rows, read from the preferences; it has to agree with isIdle in
 * ProactiveSettings, which tests the same level for the controls built by hand.
 */
const mayInterrupt = ({ proactive_interrupt }: UserPreferences) => proactive_interrupt !== "off";

const channelRows: readonly PreferenceEntry[] = [
  {
    name: "proactive_push",
    label: "proactive.pushLabel",
    hint: "proactive.pushHint",
    control: onOff,
    needs: mayInterrupt,
  },
  {
    name: "proactive_telegram",
    label: "proactive.telegramLabel",
    hint: "proactive.telegramHint",
    control: onOff,
    needs: mayInterrupt,
  },
];

/** For what the assistant interrupts the user, when, how often and where. */
export function ProactiveSettings() {
  const { t } = useTranslation("settings");
  const { value: level, isDisabled } = usePreference("proactive_interrupt");
  // Covers two cases: the preference can't be changed now, or interruptions are off. The quiet
  // hours and the cap take it from here, and don't look at the level themselves.
  const isIdle = isDisabled || level === "off";
  return (
    <SettingsGroup label={t("proactive.group")}>
      <PreferenceRow
        name="proactive_interrupt"
        label="proactive.interruptLabel"
        hint="proactive.interruptHint"
        control={{
          kind: "select",
          choices: INTERRUPT_LEVELS.map((value) => ({ value, text: `proactive.interrupt.${value}` })),
        }}
      />
      <SettingsRow label={t("proactive.quietLabel")} description={t("proactive.quietHint")}>
        <QuietTimeSelect
          name="proactive_quiet_start"
          label="proactive.quietStartLabel"
          choices={QUIET_START_CHOICES}
          isDisabled={isIdle}
        />
        <span aria-hidden className="text-faint">
          –
        </span>
        <QuietTimeSelect
          name="proactive_quiet_end"
          label="proactive.quietEndLabel"
          choices={QUIET_END_CHOICES}
          isDisabled={isIdle}
        />
      </SettingsRow>
      <DailyCapRow isDisabled={isIdle} />
      <MeetingPrepRows />
      <PreferenceRows rows={channelRows} />
    </SettingsGroup>
  );
}

/**
 * The name is limited to the two ends of the quiet time, so that value and setter are those of a
 * time; the label is a key, translated inside.
 */
interface QuietTimeSelectProps {
  name: "proactive_quiet_start" | "proactive_quiet_end";
  label: KeyIn<"settings">;
  choices: readonly string[];
  isDisabled: boolean;
}

/**
 * One end of the quiet time. The stored time goes into withCurrentChoice along with the fixed
 * choices, and the result is what the select offers. Formatting touches the text alone: what is
 * saved is the raw time. The two ends are saved separately and aren't compared with each other
 * here.
 */
function QuietTimeSelect({ name, label, choices, isDisabled }: QuietTimeSelectProps) {
  const { t } = useTranslation("settings");
  const { value, set } = usePreference(name);
  return (
    <TextSelect
      aria-label={t(label)}
      value={value}
      choices={withCurrentChoice(choices, value).map((time) => ({
        value: time,
        text: formatWallTime(time),
      }))}
      disabled={isDisabled}
      onChange={set}
      className="tabular-nums"
    />
  );
}

/** The number follows the thumb, and is saved where a finger or a key lets go of it. */
function DailyCapRow({ isDisabled }: { isDisabled: boolean }) {
  const { t } = useTranslation("settings");
  const { value: stored, set } = usePreference("proactive_daily_cap");
  // The cap under the thumb while it moves, and null when there is nothing unsaved. Null rather
  // than 0 marks that state, so a cap of 0 isn't taken for an untouched slider.
  const [moved, setMoved] = useState<number | null>(null);
  const shown = moved ?? stored;
  // Runs on a lost pointer capture, a released key and a blur, which may follow one another for
  // the same change. With 5 stored and the thumb dragged to 8, letting go clears moved and saves 8
  // once, instead of saving 6 and 7 on the way.
  function keep(): void {
    setMoved(null);
    // Tabbing through the slider or letting go where it began changes nothing, and so writes
    // nothing.
    if (shown !== stored) set(shown);
  }
  return (
    <SettingsRow label={t("proactive.capLabel")} description={t("proactive.capHint", { count: shown })}>
      <Slider
        aria-label={t("proactive.capLabel")}
        value={[shown]}
        max={dailyCapMax}
        disabled={isDisabled}
        onValueChange={([cap = shown]) => setMoved(cap)}
        onLostPointerCapture={keep}
        onKeyUp={keep}
        onBlur={keep}
        className="w-40"
      />
      <span aria-hidden className="w-6 text-end font-medium text-sm tabular-nums">
        {formatNumber(shown)}
      </span>
    </SettingsRow>
  );
}
