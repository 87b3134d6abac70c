/*
 * Chooses between a load error that can be retried and a hint, with a link, that no calendar is
 * connected.
 */
import { CalendarOff } from "lucide-react";
import { NotConnected } from "~/client/features/connections/not-connected";
import { useTranslation } from "~/client/i18n/use-translation";
import { LoadError } from "~/client/ui/load-error";

interface CalendarEmptyStateProps {
  variant: "notConnected" | "error";
  onRetry: () => void;
}

/** Stands where the events would be: there is no calendar, or it didn't answer. */
export function CalendarEmptyState({ variant, onRetry }: CalendarEmptyStateProps) {
  const { t } = useTranslation("calendar");
  // Only this variant uses `onRetry`. With "notConnected" it is still a required prop but is never
  // passed on.
  if (variant === "error") {
    return <LoadError title={t("empty.errorTitle")} description={t("empty.errorBody")} onRetry={onRetry} />;
  }
  return (
    <NotConnected
      icon={CalendarOff}
      title={t("empty.notConnectedTitle")}
      description={t("empty.notConnectedBody")}
      linkLabel={t("empty.connect")}
    />
  );
}
