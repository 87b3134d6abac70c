import { intlLocaleTag } from "~/client/i18n/locale";

const monthKeyPattern = /^\d{4}-(0[1-9]|1[0-2])$/;

/** The name of a month such as "2025-03", in the language's words. Any other text stays as it is. */
export function formatMonthKey(key: string, language: string, withYear = true): string {
  if (!monthKeyPattern.test(key)) return key;
  return new Intl.DateTimeFormat(intlLocaleTag(language), {
    month: "long",
    year: withYear ? "numeric" : undefined,
    timeZone: "UTC",
  }).format(new Date(`${key}-01T00:00:00Z`));
}
