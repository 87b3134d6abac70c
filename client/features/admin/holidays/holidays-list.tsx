/*
 * Loads the holidays and shows one table for each year, with a single editor for all of them. A
 * row's edit button opens the editor on that row, and closing it leaves the tables as they are.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { useOpening } from "~/client/shared/use-opening";
import { EmptyMessage } from "~/client/ui/empty-state";
import { LoadError } from "~/client/ui/load-error";
import { Skeleton } from "~/client/ui/skeleton";
import { type Holiday, useHolidaysQuery } from "../endpoints/holidays";
import { HolidayEditor } from "./holiday-editor";
import { groupHolidaysByYear } from "./holiday-rows";
import { HolidayYearTable } from "./holiday-year-table";

export function HolidaysList() {
  const { t } = useTranslation("admin");
  const { data: rows, isError, refetch } = useHolidaysQuery();
  const [editor, openEditor, closeEditor] = useOpening<Holiday>();
  // Rows come before the error: if a later fetch fails, those already loaded stay on screen.
  if (!rows) {
    if (isError) return <LoadError onRetry={() => void refetch()} />;
    return (
      <div aria-busy>
        <Skeleton className="h-160" />
      </div>
    );
  }
  if (rows.length === 0) return <EmptyMessage title={t("holidays.empty")} />;
  // HolidayForm reads its holiday only when it mounts, hence the key on the editor.
  return (
    <>
      {groupHolidaysByYear(rows).map(({ year, holidays }) => (
        <HolidayYearTable key={year} year={year} rows={holidays} onEdit={openEditor} />
      ))}
      {editor && <HolidayEditor key={editor.key} holiday={editor.subject} onClose={closeEditor} />}
    </>
  );
}
