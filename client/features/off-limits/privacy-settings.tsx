/*
 * Lays out the privacy section: the switch for hiding, then the group for the off-limits list. The
 * notice for preferences that failed to load stands above the switch, which stays disabled for as
 * long as they are unread.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { PreferencesLoadError } from "~/client/shared/settings/preferences-load-error";
import { SectionHeader, SettingsGroup } from "~/client/ui/settings-layout";
import { HideOffLimitsRow } from "./settings/hide-off-limits-row";
import { OffLimitsSettingsGroup } from "./settings/off-limits-settings-group";

/** What ORVIK never reads, and whether its owner still sees it here. */
export function PrivacySettings() {
  const { t } = useTranslation("offLimits");
  return (
    <>
      <SectionHeader title={t("settings.title")} description={t("settings.description")} />
      <PreferencesLoadError />
      <SettingsGroup>
        <HideOffLimitsRow />
      </SettingsGroup>
      <OffLimitsSettingsGroup />
    </>
  );
}
