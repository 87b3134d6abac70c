import { ScanLine } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Badge } from "~/client/ui/badge";

/** Stands beside an account that the first scan doesn't look through. */
export function NotScannedBadge() {
  const { t } = useTranslation("onboarding");
  return (
    <Badge variant="secondary">
      <ScanLine aria-hidden />
      {t("connect.notScanned")}
    </Badge>
  );
}
