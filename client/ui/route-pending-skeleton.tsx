import { useTranslation } from "~/client/i18n/use-translation";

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
      <div className="h-8 w-2/5 animate-pulse rounded-lg bg-surface-elevated" />
      <div className="h-4 w-full animate-pulse rounded-lg bg-surface-elevated" />
      <div className="h-4 w-3/4 animate-pulse rounded-lg bg-surface-elevated" />
    </div>
  );
}
