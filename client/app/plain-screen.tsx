import { useLocation } from "@tanstack/react-router";
import { useTranslation } from "~/client/i18n/use-translation";
import { PageHeader } from "~/client/ui/page-header";
import { isCurrent, mainNavItems } from "./frame/navigation";

/** Stands where a screen of the navigation is still to come. */
export function PlainScreen() {
  const { t } = useTranslation("common");
  const path = useLocation({ select: ({ pathname }) => pathname });
  const item = mainNavItems.find((candidate) => isCurrent(candidate, path));
  return <PageHeader title={t(item?.labelKey ?? "app.title")} />;
}
