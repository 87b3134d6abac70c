import { useTranslation } from "~/client/i18n/use-translation";
import { SectionHeader } from "~/client/ui/settings-layout";

export function AppearanceSettings() {
  const { t } = useTranslation("settings");
  return <SectionHeader title={t("appearance.title")} description={t("appearance.description")} />;
}
