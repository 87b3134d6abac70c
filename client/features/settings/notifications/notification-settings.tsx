import { VipSection } from "~/client/features/contacts/vip-section";
import { useTranslation } from "~/client/i18n/use-translation";
import { SectionHeader } from "~/client/ui/settings-layout";

/** Who may interrupt the user. */
export function NotificationSettings() {
  const { t } = useTranslation("settings");
  return (
    <>
      <SectionHeader title={t("sections.notifications")} description={t("notifications.description")} />
      <VipSection />
    </>
  );
}
