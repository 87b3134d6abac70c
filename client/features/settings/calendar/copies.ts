import { EDITOR_CALENDAR_PROVIDERS, type EditorProvider } from "~/client/features/calendar/calendar-api";
import type { CalendarCopies } from "~/client/features/calendar/own-calendar-api";
import { formatCalendarDate, formatShortDate } from "~/client/i18n/formats";

const COPIES_IDS_LIMIT = 1000;

/** In which calendar the copies are: one of those outside, or several. */
export function calendarCopiesWhere({ items }: CalendarCopies): EditorProvider | "mixed" {
  const [only, ...more] = EDITOR_CALENDAR_PROVIDERS.filter((calendar) =>
    items.some(({ provider }) => provider === calendar),
  );
  return only && more.length === 0 ? only : "mixed";
}

/** The copies to remove, by name; null where a name would be missing or there are too many to send. */
export function copiesToRemove({ items, total }: CalendarCopies): string[] | null {
  return total > items.length || total > COPIES_IDS_LIMIT ? null : items.map(({ id }) => id);
}

/** The day on which an event begins, such as "14 Oct". Empty for what has none. */
export function formatCopyStart(start: string | null | undefined): string {
  if (!start || Number.isNaN(Date.parse(start))) return "";
  return start.includes("T") ? formatShortDate(start) : formatCalendarDate(start);
}
