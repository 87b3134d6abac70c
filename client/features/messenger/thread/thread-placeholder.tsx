import { useTranslation } from "~/client/i18n/use-translation";
import { Skeleton } from "~/client/ui/skeleton";
import { BackToListButton } from "~/client/ui/two-pane";

/** Stands where a chat opens as soon as it is known which one that is. */
export function ThreadPlaceholder({ onClose }: { onClose: () => void }) {
  const { t } = useTranslation("messenger");
  return (
    <div className="flex min-h-0 flex-1 flex-col">
      <header className="flex h-15 shrink-0 items-center gap-3 border-border-subtle border-b px-3 md:px-6">
        <BackToListButton label={t("chat.back")} onClick={onClose} />
        <Skeleton className="size-9 rounded-full" />
        <Skeleton className="h-4 w-32" />
      </header>
      <HistoryPlaceholder />
    </div>
  );
}

/** In the place of the first day's messages. */
export const HistoryPlaceholder = () => (
  <div
    aria-busy
    className="mx-auto flex w-full max-w-content flex-1 flex-col gap-3 overflow-hidden px-3 pt-12.5 md:px-6"
  >
    <Skeleton className="h-14 w-3/5 rounded-2xl" />
    <Skeleton className="h-9 w-2/5 self-end rounded-2xl" />
    <Skeleton className="h-9 w-1/2 rounded-2xl" />
  </div>
);
