import type { Clock } from "~/service/core/clock";

export type DayNames = ReturnType<typeof createDayNames>;

/** Made once: a format takes longer to make than a day to write. */
function formatsOf(parts: Intl.DateTimeFormatOptions) {
  const formatIn = (locale: string) => new Intl.DateTimeFormat(locale, { ...parts, timeZone: "Asia/Dubai" });
  return { en: formatIn("en-GB"), ar: formatIn("ar-u-nu-latn"), ru: formatIn("ru") };
}

const dates = formatsOf({ day: "numeric", month: "long" });
const shortDates = formatsOf({ day: "numeric", month: "short" });
const weekdays = formatsOf({ weekday: "long" });
const times = formatsOf({ hour: "2-digit", minute: "2-digit" });

/** Days as people write them, counted from today: "12 November" and "Thursday". */
export function createDayNames(clock: Clock) {
  const noonOf = (day: number) => new Date(clock.at(day, "12:00"));
  return {
    date: (day: number, language: keyof typeof dates = "en") => dates[language].format(noonOf(day)),
    dateOf: (moment: string) => dates.en.format(new Date(moment)),
    timeOf: (moment: string) => times.en.format(new Date(moment)),
    /** Short enough for a table: "12 Nov". */
    shortDate: (day: number) => shortDates.en.format(noonOf(day)),
    weekday: (day: number, language: keyof typeof weekdays = "en") => weekdays[language].format(noonOf(day)),
  };
}
