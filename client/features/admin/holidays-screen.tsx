import { useTranslation } from "~/client/i18n/use-translation";
import { HolidaysList } from "./holidays/holidays-list";
import { AdminPage } from "./parts/admin-page";

/** Which days are off, as reckoned and as announced. */
export function HolidaysScreen() {
  const { t } = useTranslation("admin");
  return (
    <AdminPage title={t("holidays.title")} subtitle={t("holidays.subtitle")} help={t("holidays.help")}>
      <HolidaysList />
    </AdminPage>
  );
}
