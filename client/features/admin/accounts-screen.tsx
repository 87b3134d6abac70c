import { useTranslation } from "~/client/i18n/use-translation";
import { AdminPage } from "./parts/admin-page";

export function AccountsScreen() {
  const { t } = useTranslation("admin");
  return (
    <AdminPage title={t("accounts.title")} subtitle={t("accounts.subtitle")} help={t("accounts.help")} />
  );
}
