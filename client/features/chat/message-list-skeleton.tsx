/*
 * Shows grey placeholders in the shape of a short exchange, set at the bottom where the newest
 * messages go, and tells screen readers through a hidden text what is loading: `label`, or else
 * the general one.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { Skeleton } from "~/client/ui/skeleton";

interface MessageListSkeletonProps {
  /** What is being waited for, where that is more than the messages. */
  label?: string;
}

export function MessageListSkeleton({ label }: MessageListSkeletonProps) {
  const { t } = useTranslation("chat");
  return (
    <div
      role="status"
      className="mx-auto flex w-full max-w-content flex-1 flex-col justify-end gap-4 px-3 pb-6 md:px-6"
    >
      <span className="sr-only">{label ?? t("list.loading")}</span>
      <Skeleton className="h-11 w-2/5 self-end rounded-2xl" />
      <Skeleton className="h-28 w-3/5 rounded-2xl" />
      <Skeleton className="h-11 w-1/3 self-end rounded-2xl" />
    </div>
  );
}
