import { useTranslation } from "~/client/i18n/use-translation";
import { AdminPage } from "./parts/admin-page";

export function UsageScreen() {
  const { t } = useTranslation("admin");
  return <AdminPage title={t("usage.title")} subtitle={t("usage.subtitle")} help={t("usage.help")} />;
}
