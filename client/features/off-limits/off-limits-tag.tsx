import { EyeOff } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { StatusBadge } from "~/client/ui/status-badge";

/** Beside the title of a chat or mail that ORVIK doesn't read. */
export function OffLimitsTag(props: { className?: string }) {
  const { t } = useTranslation("offLimits");
  return (
    <StatusBadge tone="soft" icon={EyeOff} {...props}>
      {t("tag")}
    </StatusBadge>
  );
}
