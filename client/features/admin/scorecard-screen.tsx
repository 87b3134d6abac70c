import { useTranslation } from "~/client/i18n/use-translation";
import { AdminPage } from "./parts/admin-page";

export function ScorecardScreen() {
  const { t } = useTranslation("admin");
  return (
    <AdminPage title={t("scorecard.title")} subtitle={t("scorecard.subtitle")} help={t("scorecard.help")} />
  );
}
