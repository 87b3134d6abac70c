import { useTranslation } from "~/client/i18n/use-translation";
import { ContentShell } from "~/client/ui/content-shell";
import { PageHeader } from "~/client/ui/page-header";
import { NeedsYou } from "./needs-you";

export function FeedScreen() {
  const { t } = useTranslation("feed");
  return (
    <>
      <PageHeader title={t("title")} subtitle={t("description")} />
      <ContentShell>
        <NeedsYou />
      </ContentShell>
    </>
  );
}
