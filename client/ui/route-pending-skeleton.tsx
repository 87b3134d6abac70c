import { useTranslation } from "~/client/i18n/use-translation";
import { Skeleton } from "./skeleton";

/** What stands in a screen's place while it loads. */
export function RoutePendingSkeleton() {
  const { t } = useTranslation("errors");
  return (
    <div
      role="status"
      className="mx-auto flex w-full max-w-content flex-col gap-4 p-8 in-data-capture-window:hidden"
    >
      {/* The entry document holds this text in English; the page keeps it while it starts. */}
      <span className="sr-only" suppressHydrationWarning>
        {t("pending.label")}
      </span>
      <Skeleton className="h-8 w-1/3" />
      <Skeleton className="h-4 w-full" />
      <Skeleton className="h-4 w-2/3" />
    </div>
  );
}
