import { currentLanguage } from "./i18n";
import { intlLocaleTag } from "./locale";

/* Dates as text. Formatters that look alike are one function. */

/** Such as "14 October". */
export const formatDayAndMonth = (date: Date): string =>
  new Intl.DateTimeFormat(intlLocaleTag(currentLanguage()), { day: "numeric", month: "long" }).format(date);

/** Such as "A, B and C". */
export const formatList = (items: readonly string[]): string =>
  new Intl.ListFormat(intlLocaleTag(currentLanguage()), { type: "conjunction" }).format(items);
