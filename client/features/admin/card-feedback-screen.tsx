import { useTranslation } from "~/client/i18n/use-translation";
import { AdminPage } from "./parts/admin-page";

export function CardFeedbackScreen() {
  const { t } = useTranslation("admin");
  return <AdminPage title={t("cardFeedback.title")} help={t("cardFeedback.help")} />;
}
