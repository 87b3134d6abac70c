import { useTranslation } from "~/client/i18n/use-translation";
import { SectionHeader } from "~/client/ui/settings-layout";

export function RenewalsSettings() {
  const { t } = useTranslation("settings");
  return <SectionHeader title={t("renewals.title")} description={t("renewals.description")} />;
}
