/*
 * Puts the list of template kinds on an admin page whose title, subtitle and help come from the
 * "admin" translations; loading and changing templates happen inside TemplateKindList.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { AdminPage } from "./parts/admin-page";
import { TemplateKindList } from "./templates/template-kind-list";

/** The design files on which ORVIK builds documents. */
export function TemplatesScreen() {
  const { t } = useTranslation("admin");
  return (
    <AdminPage title={t("templator.title")} subtitle={t("templator.subtitle")} help={t("help")}>
      <TemplateKindList />
    </AdminPage>
  );
}
