/*
 * Gives two rows for the preparation of meetings: a choice of minutes, and a switch for internal
 * meetings. Both take their values and setters from one hook, and both stay disabled until it
 * knows the stored values. They come in a fragment without a group, as ProactiveSettings shows
 * them inside its own. No interrupt level is passed in, so these rows stay usable when that level
 * is "off".
 */
import { useMeetingPrepPreferences } from "~/client/api/preference-settings";
import { defaultPreferences, meetingPrepMinutes } from "~/client/api/preference-values";
import { onOff, SettingRow, TextSelect } from "~/client/features/settings/setting-row";
import { useTranslation } from "~/client/i18n/use-translation";
import { Badge } from "~/client/ui/badge";
import { SettingsField } from "~/client/ui/settings-layout";

/** How long before a meeting its card arrives, and whether the user's own team counts. */
export function MeetingPrepRows() {
  const { t } = useTranslation("settings");
  // The note beside a choice marks the one equal to the default in defaultPreferences, whichever
  // is chosen now; for the others it is false.
  const { isKnown, minutes, internal, setMinutes, setInternal } = useMeetingPrepPreferences();
  return (
    <>
      <SettingsField
        label={t("proactive.meetingPrepLabel")}
        description={t("proactive.meetingPrepHint")}
        badge={<Badge variant="secondary">{t("proactive.meetingPrepNew")}</Badge>}
      >
        {(control) => (
          <TextSelect
            {...control}
            value={minutes}
            choices={meetingPrepMinutes.map((value) => ({
              value,
              text: t("proactive.meetingPrepOption", { count: value }),
              note: value === defaultPreferences.meeting_prep_minutes && t("proactive.meetingPrepDefault"),
            }))}
            disabled={!isKnown}
            onChange={setMinutes}
          />
        )}
      </SettingsField>
      <SettingRow
        label="proactive.meetingPrepInternalLabel"
        hint="proactive.meetingPrepInternalHint"
        control={onOff}
        value={internal}
        isDisabled={!isKnown}
        onChange={setInternal}
      />
    </>
  );
}
