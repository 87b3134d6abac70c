import { useTranslation } from "~/client/i18n/use-translation";
import { SectionHeader } from "~/client/ui/settings-layout";
import { CircleActivityLog } from "./owner/activity-log";
import { CircleMembersPage } from "./owner/members-page";

/** The owner's view of their circle: whom they let in, how far, and what came of it. */
export function CircleSettingsSection() {
  const { t } = useTranslation("circle");
  return (
    <>
      <SectionHeader title={t("settings.title")} description={t("settings.description")} />
      <CircleMembersPage />
      <CircleActivityLog />
    </>
  );
}
