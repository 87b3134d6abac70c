import type { Clock } from "~/service/core/clock";

export type DayNames = ReturnType<typeof createDayNames>;

const locales = { en: "en-GB", ar: "ar-u-nu-latn", ru: "ru" };
type Language = keyof typeof locales;

/** Days as people write them, counted from today: "12 November" and "Thursday". */
export function createDayNames(clock: Clock) {
  const write = (day: number, language: Language, parts: Intl.DateTimeFormatOptions) =>
    new Intl.DateTimeFormat(locales[language], { ...parts, timeZone: "Asia/Dubai" }).format(
      new Date(clock.at(day, "12:00")),
    );
  return {
    date: (day: number, language: Language = "en") => write(day, language, { day: "numeric", month: "long" }),
    /** Short enough for a table: "12 Nov". */
    shortDate: (day: number) => write(day, "en", { day: "numeric", month: "short" }),
    weekday: (day: number, language: Language = "en") => write(day, language, { weekday: "long" }),
  };
}
