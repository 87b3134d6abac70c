import { useTranslation } from "~/client/i18n/use-translation";
import { AdminPage } from "./parts/admin-page";

export function HolidaysScreen() {
  const { t } = useTranslation("admin");
  return (
    <AdminPage title={t("holidays.title")} subtitle={t("holidays.subtitle")} help={t("holidays.help")} />
  );
}
