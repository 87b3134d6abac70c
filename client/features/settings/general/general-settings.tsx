import { useId } from "react";
import { useUpdateMe } from "~/client/api/me";
import { showFailure } from "~/client/api/notices";
import { useStartProductTour } from "~/client/features/onboarding/start-product-tour";
import { showLanguage } from "~/client/i18n/i18n";
import { useTranslation } from "~/client/i18n/use-translation";
import { useActiveCircle } from "~/client/shared/circle/active-circle";
import { LanguageSelect } from "~/client/shared/language-select";
import { isAdminHost } from "~/client/stores/host";
import { type Language, LanguageStore } from "~/client/stores/language";
import { Button } from "~/client/ui/button";
import { SectionHeader, SettingsGroup, SettingsRow } from "~/client/ui/settings-layout";
import { QuickCaptureShortcutSetting } from "../quick-capture/quick-capture-shortcut-setting";

export function GeneralSettings() {
  const { t } = useTranslation("settings");
  return (
    <>
      <SectionHeader title={t("sections.general")} />
      <SettingsGroup>
        <LanguageRow />
      </SettingsGroup>
      <QuickCaptureShortcutSetting />
      <TutorialSettings />
    </>
  );
}

function LanguageRow() {
  const { t } = useTranslation("settings");
  const id = useId();
  const { language, setLanguage } = LanguageStore();
  const { mutate: updateMe } = useUpdateMe();
  function choose(chosen: Language): void {
    setLanguage(chosen);
    updateMe({ language: chosen }, { onError: takeBack });
  }
  async function takeBack(refusal: Error): Promise<void> {
    setLanguage(language);
    await showLanguage(language);
    await showFailure(refusal);
  }
  return (
    <SettingsRow label={t("profile.languageLabel")} htmlFor={id}>
      <LanguageSelect id={id} value={language} onChange={choose} className="min-w-36" />
    </SettingsRow>
  );
}

/** Shows the user's own space again, and so stands nowhere else. */
function TutorialSettings() {
  const { t } = useTranslation("settings");
  const startTour = useStartProductTour();
  if (useActiveCircle().kind !== "own" || isAdminHost()) return null;
  return (
    <SettingsGroup label={t("groups.tutorial")}>
      <SettingsRow label={t("profile.tutorialLabel")} description={t("profile.tutorialHint")}>
        <Button variant="outline" size="sm" onClick={() => void startTour()}>
          {t("profile.tutorialAction")}
        </Button>
      </SettingsRow>
    </SettingsGroup>
  );
}
