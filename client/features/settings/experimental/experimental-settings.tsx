import { useTranslation } from "~/client/i18n/use-translation";
import { SectionHeader } from "~/client/ui/settings-layout";

export function ExperimentalSettings() {
  const { t } = useTranslation("settings");
  return <SectionHeader title={t("experimental.title")} description={t("experimental.description")} />;
}
