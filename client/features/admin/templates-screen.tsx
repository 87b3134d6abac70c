import { useTranslation } from "~/client/i18n/use-translation";
import { AdminPage } from "./parts/admin-page";

export function TemplatesScreen() {
  const { t } = useTranslation("admin");
  return <AdminPage title={t("templator.title")} subtitle={t("templator.subtitle")} help={t("help")} />;
}
