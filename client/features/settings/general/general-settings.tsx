import { useId } from "react";
import { useUpdateMe } from "~/client/api/me";
import { showFailure } from "~/client/api/notices";
import { showLanguage } from "~/client/i18n/i18n";
import { useTranslation } from "~/client/i18n/use-translation";
import { LanguageSelect } from "~/client/shared/language-select";
import { type Language, LanguageStore } from "~/client/stores/language";
import { SectionHeader, SettingsRow } from "~/client/ui/settings-layout";

export function GeneralSettings() {
  const { t } = useTranslation("settings");
  return (
    <>
      <SectionHeader title={t("sections.general")} />
      <LanguageRow />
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
    <SettingsRow label={t("profile.languageLabel")} htmlFor={id} last>
      <LanguageSelect id={id} value={language} onChange={choose} className="min-w-36" />
    </SettingsRow>
  );
}
