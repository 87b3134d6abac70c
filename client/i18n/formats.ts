import { currentLanguage } from "./i18n";
import { intlLocaleTag } from "./locale";

/* Dates as text. Formatters that look alike are one function. */

/** Such as "14 October". */
export const formatDayAndMonth = (date: Date): string =>
  new Intl.DateTimeFormat(intlLocaleTag(currentLanguage()), { day: "numeric", month: "long" }).format(date);

/** Such as "A, B and C". */
export const formatList = (items: readonly string[]): string =>
  new Intl.ListFormat(intlLocaleTag(currentLanguage()), { type: "conjunction" }).format(items);

/** The name of a day of the week; Monday is 0. */
export const formatWeekday = (weekday: number): string =>
  new Intl.DateTimeFormat(intlLocaleTag(currentLanguage()), { weekday: "long", timeZone: "UTC" }).format(
    // The first of January 2024 was a Monday.
    Date.UTC(2024, 0, 1 + weekday),
  );

/** A time such as "09:00" as one writes it here. What is no time stays as it is. */
export function formatTimeOfDay(time: string): string {
  const at = new Date(`2024-01-01T${time}:00Z`);
  if (Number.isNaN(at.getTime())) return time;
  const format = new Intl.DateTimeFormat(intlLocaleTag(currentLanguage()), {
    timeStyle: "short",
    timeZone: "UTC",
  });
  return format.format(at);
}
