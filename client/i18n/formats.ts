import { currentLanguage } from "./i18n";
import { intlLocaleTag, textDirection } from "./locale";

/* Dates, times and numbers as text. Formatters that look alike are one function. */

/** The clock has 24 hours in every language. */
const locale = (): string =>
  new Intl.Locale(intlLocaleTag(currentLanguage()), { hourCycle: "h23" }).toString();

/* Moments, in the zone of the device. */

/** A moment's day, such as "14 Oct". What is no moment stays as it is. */
export const formatShortDate = (moment: string): string =>
  formatMoment(moment, { day: "numeric", month: "short" });

/** A moment's day with the year, such as "14 Oct 2026". What is no moment stays as it is. */
export const formatDatedDay = (moment: string): string =>
  formatMoment(moment, { day: "numeric", month: "short", year: "numeric" });

/** The same with the time, such as "14 Oct 2026, 10:20". */
export const formatDatedMoment = (moment: string): string =>
  formatMoment(moment, {
    day: "numeric",
    month: "short",
    year: "numeric",
    hour: "2-digit",
    minute: "2-digit",
  });

/** A moment's day, with the year unless it is this one. Empty for what is no moment. */
export function formatPastDate(moment: string, now = new Date()): string {
  const date = new Date(moment);
  if (Number.isNaN(date.getTime())) return "";
  const year = date.getFullYear() === now.getFullYear() ? undefined : "numeric";
  return formatDay(date, { day: "numeric", month: "short", year });
}

/** A moment's day and time, such as "14 Oct, 10:20". What is no moment stays as it is. */
export const formatShortDateTime = (moment: string): string =>
  formatMoment(moment, { day: "numeric", month: "short", hour: "2-digit", minute: "2-digit" });

/** A moment's time, such as "09:05". What is no moment stays as it is. */
export const formatTime = (moment: string): string =>
  formatMoment(moment, { hour: "2-digit", minute: "2-digit" });

/** A moment's time without a leading zero, such as "9:05". Empty for what is no moment. */
export function formatClock(moment: string): string {
  const date = new Date(moment);
  if (Number.isNaN(date.getTime())) return "";
  return formatDay(date, { hour: "2-digit", minute: "2-digit" }).replace(/^[0٠۰](?=\p{Nd})/u, "");
}

/** A moment in full, such as "14 October 2026 at 09:05". Empty for what is no moment. */
export function formatLongMoment(moment: string): string {
  const date = new Date(moment);
  return Number.isNaN(date.getTime()) ? "" : formatDay(date, { dateStyle: "long", timeStyle: "short" });
}

/** A moment in a list: of today the time, of this year the day, else the whole date. Empty for what is no moment. */
export function formatListMoment(moment: string, now = new Date()): string {
  const date = new Date(moment);
  if (Number.isNaN(date.getTime())) return "";
  if (date.toDateString() === now.toDateString()) return formatTime(moment);
  return date.getFullYear() === now.getFullYear()
    ? formatShortDate(moment)
    : formatDay(date, { dateStyle: "short" });
}

/** A moment's time with the day of the week. What is no moment stays as it is. */
export const formatWeekdayTime = (moment: string): string =>
  formatMoment(moment, { weekday: "short", hour: "2-digit", minute: "2-digit" });

/** A moment's day and time with the day of the week. What is no moment stays as it is. */
export const formatWeekdayDateTime = (moment: string): string =>
  formatMoment(moment, {
    weekday: "short",
    day: "numeric",
    month: "short",
    hour: "2-digit",
    minute: "2-digit",
  });

/** A moment's day with the day of the week. What is no moment stays as it is. */
export const formatWeekdayDate = (moment: string): string =>
  formatMoment(moment, { weekday: "short", day: "numeric", month: "short" });

/** A moment's day in another place, such as "14 Oct". Where nobody knows that place, it is the day here. */
export function formatZonedDate(moment: string, timeZone: string): string {
  const options = { day: "numeric", month: "short" } as const;
  try {
    return formatMoment(moment, { ...options, timeZone });
  } catch {
    return formatMoment(moment, options);
  }
}

/** When an event begins and ends, as short as the two allow. Of whole days, both are dates of the calendar. */
export function formatEventSpan(start: string, end: string, allDay: boolean): string {
  const days: Intl.DateTimeFormatOptions = { weekday: "short", day: "numeric", month: "short" };
  const format = formatWith(
    allDay ? { ...days, timeZone: "UTC" } : { ...days, hour: "2-digit", minute: "2-digit" },
  );
  const [from, to] = [Date.parse(start), Date.parse(end)];
  if (Number.isNaN(from) || Number.isNaN(to)) return `${start} – ${end}`;
  return format.formatRange(from, Math.max(from, to));
}

/* Days, as titles and labels name them. */

/** Such as "Wed". */
export const formatShortWeekday = (date: Date): string => formatDay(date, { weekday: "short" });

/** Such as "14 October". */
export const formatDayAndMonth = (date: Date): string => formatDay(date, { day: "numeric", month: "long" });

/** Such as "Wednesday, October 14". */
export const formatLongDay = (date: Date): string =>
  capitalized(formatDay(date, { weekday: "long", day: "numeric", month: "long" }));

/** Such as "14 October 2025". */
export const formatLongDate = (date: Date): string => formatDay(date, { dateStyle: "long" });

/** Such as "October 2026". */
export const formatMonth = (date: Date): string =>
  capitalized(formatDay(date, { month: "long", year: "numeric" }));

/** Such as "October 12 – 18". */
export const formatDayRange = (from: Date, to: Date): string =>
  formatWith({ day: "numeric", month: "long" }).formatRange(from, to);

/** Titles begin with a capital letter where the language's dates don't. */
const capitalized = (text: string): string => text.replace(/^./u, (letter) => letter.toLocaleUpperCase());

/* Dates of the calendar, such as "2026-10-14", which are the same everywhere. */

/** A date of the calendar, such as "14 Oct" for "2026-10-14". What is no date stays as it is. */
export const formatCalendarDate = (date: string, month: "short" | "long" = "short"): string =>
  formatMoment(date, { day: "numeric", month, timeZone: "UTC" });

/** The same with the year, such as "14 Oct 2026". */
export const formatIsoDate = (date: string): string =>
  formatMoment(date, { day: "numeric", month: "short", year: "numeric", timeZone: "UTC" });

/** A date of the calendar with its day of the week, such as "Wed 14 Oct". */
export const formatCalendarDay = (date: string): string =>
  formatMoment(date, { weekday: "short", day: "numeric", month: "short", timeZone: "UTC" });

/** Dates of the calendar from the first to the last, such as "2 – 3 Dec". What are no dates stay as they are. */
export function formatCalendarRange(first: string, last: string, month: "short" | "long" = "short"): string {
  const [from, to] = [Date.parse(first), Date.parse(last)];
  if (Number.isNaN(from) || Number.isNaN(to)) return `${first} – ${last}`;
  return formatWith({ day: "numeric", month, timeZone: "UTC" }).formatRange(from, to);
}

/** The day of the week of a date such as "2026-10-14". What is no date stays as it is. */
export const formatLongWeekday = (date: string): string =>
  formatMoment(date.slice(0, 10), { weekday: "long", timeZone: "UTC" });

/** A day in two short parts, such as "Wed" and "14". */
export function dayTile(day: string): { weekday: string; date: string } {
  const part = (options: Intl.DateTimeFormatOptions) => formatMoment(day, { ...options, timeZone: "UTC" });
  return { weekday: part({ weekday: "short" }), date: part({ day: "numeric" }) };
}

const monthKeyPattern = /^\d{4}-(0[1-9]|1[0-2])$/;

/** The name of a month such as "2025-03". With its year it stands alone. Any other text stays as it is. */
export function formatMonthKey(key: string, withYear = true): string {
  if (!monthKeyPattern.test(key)) return key;
  const format = { month: "long", timeZone: "UTC" } as const;
  return withYear
    ? capitalized(formatMoment(key, { ...format, year: "numeric" }))
    : formatMoment(key, format);
}

/** The name of a day of the week; Monday is 0. */
export const formatWeekday = (weekday: number): string =>
  // The first of January 2024 was a Monday.
  formatDay(new Date(Date.UTC(2024, 0, 1 + weekday)), { weekday: "long", timeZone: "UTC" });

/** The name of a month; January is 1. */
export const formatMonthName = (month: number): string =>
  formatDay(new Date(Date.UTC(2024, month - 1, 1)), { month: "long", timeZone: "UTC" });

/* Times as they were written, whose offset belongs to another place: they read the same everywhere. */

const writtenDayTime: Intl.DateTimeFormatOptions = {
  timeZone: "UTC",
  weekday: "short",
  day: "numeric",
  month: "short",
  hour: "2-digit",
  minute: "2-digit",
};

/** Such as "Wed 14 Oct, 10:20" for "2026-10-14" and "10:20". */
export const formatWallDateTime = (day: string, time: string): string =>
  formatMoment(`${day}T${time}Z`, writtenDayTime);

/** A time such as "09:00" as one writes it here. What is no time stays as it is. */
export function formatWallTime(time: string): string {
  const moment = new Date(`2000-01-01T${time.padStart(5, "0")}Z`);
  if (Number.isNaN(moment.getTime())) return time;
  return formatDay(moment, { timeZone: "UTC", hour: "2-digit", minute: "2-digit" });
}

export function formatWallRange(day: string, start: string, end: string): string {
  const [from, to] = [Date.parse(`${day}T${start}Z`), Date.parse(`${day}T${end}Z`)];
  if (Number.isNaN(from) || Number.isNaN(to)) return `${day} ${start}–${end}`;
  return formatWith(writtenDayTime).formatRange(from, to);
}

/* How all of these are made. */

function formatMoment(moment: string, options: Intl.DateTimeFormatOptions): string {
  const date = new Date(moment);
  return Number.isNaN(date.getTime()) ? moment : formatDay(date, options);
}

const formatDay = (date: Date, options: Intl.DateTimeFormatOptions): string =>
  formatWith(options).format(date);

/** To make a format takes far longer than to use it: a list that is drawn at once shares them. */
const formats = new Map<string, Intl.DateTimeFormat>();

function formatWith(options: Intl.DateTimeFormatOptions): Intl.DateTimeFormat {
  const name = intlLocaleTag(currentLanguage()) + JSON.stringify(options);
  const format = formats.get(name) ?? new Intl.DateTimeFormat(locale(), options);
  // Kept for longer, it would tell the time of a place that a laptop has left.
  if (formats.size === 0) setTimeout(() => formats.clear(), 60_000);
  formats.set(name, format);
  return format;
}

/* Lengths of time. */

/** The longest of these that has passed says how long ago something was. */
const agoUnits = [
  ["year", 365],
  ["month", 30],
  ["week", 7],
  ["day", 1],
] as const;

/** How long ago a moment was in its largest unit, such as "yesterday" or "3 weeks ago". Empty for what is no moment. */
export function formatAgo(moment: string, now = Date.now()): string {
  const days = Math.max(0, Math.floor((now - Date.parse(moment)) / 86_400_000));
  if (Number.isNaN(days)) return "";
  const [unit, length] = agoUnits.find(([, length]) => days >= length) ?? (["day", 1] as const);
  const format = new Intl.RelativeTimeFormat(locale(), { numeric: "auto" });
  return format.format(-Math.floor(days / length), unit);
}

/** In minutes, the longest first. */
const ageUnits = [
  ["day", 24 * 60],
  ["hour", 60],
  ["minute", 1],
] as const;

/** How long ago a moment was, as short as it can be, such as "2h". Empty for what is no moment. */
export function formatAge(moment: string, now = Date.now()): string {
  const minutes = Math.max(1, Math.floor((now - Date.parse(moment)) / 60_000));
  if (Number.isNaN(minutes)) return "";
  const [unit, length] = ageUnits.find(([, length]) => minutes >= length) ?? (["minute", 1] as const);
  const options = { style: "unit", unit, unitDisplay: "narrow" } as const;
  return new Intl.NumberFormat(locale(), options).format(Math.floor(minutes / length));
}

/** Minutes and seconds, such as "2:05". */
export const formatDuration = (seconds: number): string => minutesAndSeconds(seconds, 1);

/** The same where several stand below each other: "02:05". */
export const formatTranscriptTime = (seconds: number): string => minutesAndSeconds(seconds, 2);

function minutesAndSeconds(seconds: number, minuteDigits: number): string {
  const tag = locale();
  const whole = Math.max(0, Math.floor(seconds));
  const minutes = new Intl.NumberFormat(tag, { useGrouping: false, minimumIntegerDigits: minuteDigits });
  const rest = new Intl.NumberFormat(tag, { minimumIntegerDigits: 2 });
  return `${minutes.format(Math.floor(whole / 60))}:${rest.format(whole % 60)}`;
}

/* Numbers and amounts. */

/** A whole number. */
export const formatNumber = (value: number): string =>
  new Intl.NumberFormat(locale(), { maximumFractionDigits: 0 }).format(value);

/** A number with one decimal at most. */
export const formatRoundedNumber = (value: number): string =>
  new Intl.NumberFormat(locale(), { maximumFractionDigits: 1 }).format(value);

/** A large number in short, such as "12.3M". */
export const formatShortNumber = (value: number): string =>
  new Intl.NumberFormat(locale(), { notation: "compact", maximumFractionDigits: 1 }).format(value);

/** A difference, such as "+3", "−2" or "0". */
export const formatSignedNumber = (value: number): string => signed(value, "exceptZero");

/** The same of a change, which may be "+0". */
export const formatSignedChange = (value: number): string => signed(value, "always");

const signed = (value: number, signDisplay: "always" | "exceptZero"): string =>
  new Intl.NumberFormat(locale(), { maximumFractionDigits: 0, signDisplay }).format(value).replace("-", "−");

/** An amount of money without its currency, always with two decimals. */
export const formatAmount = (value: number): string =>
  new Intl.NumberFormat(locale(), {
    minimumFractionDigits: 2,
    maximumFractionDigits: 2,
  }).format(value);

/** Of a hundred, such as "64%". */
export const formatPercent = (value: number): string =>
  new Intl.NumberFormat(locale(), { style: "percent" }).format(value / 100);

/** Whole amounts have no decimals. */
export const formatMoney = (value: number, currency: string): string =>
  money(value, { currency, trailingZeroDisplay: "stripIfInteger" });

/** With all its decimals, so that amounts below each other line up. */
export const formatExactMoney = (value: number, currency: string): string => money(value, { currency });

/** A sign such as "US$" stays whole, whichever direction the line has. */
const money = (value: number, options: Intl.NumberFormatOptions): string =>
  new Intl.NumberFormat(locale(), { style: "currency", ...options })
    .formatToParts(value)
    .map(({ type, value }) => (type === "currency" && /\p{L}\p{Sc}/u.test(value) ? isolated(value) : value))
    .join("");

/* Names and other words. */

/** Such as "A, B and C". */
export const formatList = (items: readonly string[]): string =>
  new Intl.ListFormat(locale(), { type: "conjunction" }).format(items);

/** Such as "A, B, C": for what is told one after the other. */
export const formatSeries = (items: readonly string[]): string =>
  items.join(currentLanguage() === "ar" ? "، " : ", ");

/** From each to the next, such as "A → B". The arrow points the way that one reads. */
export const formatWay = (places: readonly string[]): string =>
  places.map(isolated).join(textDirection(currentLanguage()) === "rtl" ? " ← " : " → ");

/** A name or other words of somebody's own within a sentence, whichever direction either has. */
export const isolated = (words: string): string => `\u2068${words}\u2069`;
