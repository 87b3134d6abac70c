import { useTranslation } from "~/client/i18n/use-translation";
import { accentPreferences, UiPreferencesStore } from "~/client/stores/ui-preferences";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import { SettingsRow } from "~/client/ui/settings-layout";

export function AccentSetting() {
  const { t } = useTranslation("settings");
  const { accentPreference, setAccentPreference } = UiPreferencesStore();
  return (
    <SettingsRow label={t("appearance.accentLabel")} description={t("appearance.accentHint")}>
      <SegmentedGroup label={t("appearance.accentLabel")}>
        {accentPreferences.map((accent) => (
          <NavPill
            key={accent}
            active={accent === accentPreference}
            onClick={() => setAccentPreference(accent)}
          >
            {t(`appearance.accent.${accent}`)}
          </NavPill>
        ))}
      </SegmentedGroup>
    </SettingsRow>
  );
}
