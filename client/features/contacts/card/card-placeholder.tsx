/*
 * Draws a status region with five skeleton rows, whose screen-reader text says that something is
 * being read.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { Skeleton } from "~/client/ui/skeleton";

/**
 * Each width also serves as its row's React key, so one that is added here must differ from the
 * others.
 */
const rows = ["w-1/2", "w-4/5", "w-3/5", "w-2/3", "w-1/3"];

/** A card in the shape that it will have. */
export function CardPlaceholder() {
  const { t } = useTranslation("memory");
  return (
    <div role="status" aria-busy="true" className="flex flex-col gap-3.5">
      <span className="sr-only">{t("contacts.import.busy.reading")}</span>
      {rows.map((width) => (
        <div key={width} className="flex h-9 items-center gap-3">
          <Skeleton className="h-3 w-16" />
          <span className="w-7.5 shrink-0" />
          <Skeleton className={`h-3 ${width}`} />
        </div>
      ))}
    </div>
  );
}
