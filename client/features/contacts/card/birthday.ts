import { formatDayAndMonth, formatLongDate } from "~/client/i18n/formats";

/** A birthday as three fields hold it: without leading zeros, and often without the year. */
export interface Birthday {
  day: string;
  month: string;
  year: string;
}

export const minBirthYear = 1900;
/** A leap year stands for one that nobody knows. */
const anyYear = "2000";

export const emptyBirthday: Birthday = { day: "", month: "", year: "" };

export const isBirthdayEmpty = ({ day, month, year }: Birthday): boolean => `${day}${month}${year}` === "";

/** Reads "1981-10-15", "--10-15" and "10-15". What is nothing of these is no birthday. */
export function parseBirthday(stored: string | null | undefined): Birthday {
  const [, year = "", month, day] = /^(?:(\d{4})-|--)?(\d{2})-(\d{2})$/.exec(stored?.trim() ?? "") ?? [];
  return month && day ? { day: String(Number(day)), month: String(Number(month)), year } : emptyBirthday;
}

export function serializeBirthday(birthday: Birthday): string | null {
  if (isBirthdayEmpty(birthday)) return null;
  const { day, month, year } = birthday;
  return `${year || "-"}-${month.padStart(2, "0")}-${day.padStart(2, "0")}`;
}

/** None at all is fine; a part of one isn't, nor is a date that no calendar has. */
export function isValidBirthday(birthday: Birthday, currentYear: number): boolean {
  if (isBirthdayEmpty(birthday)) return true;
  const { day, month, year } = birthday;
  if (!/^\d{1,2}$/.test(day) || !/^\d{1,2}$/.test(month) || !/^(\d{4})?$/.test(year)) return false;
  const inYear = Number(year || anyYear);
  const date = new Date(Date.UTC(inYear, Number(month) - 1, Number(day)));
  return (
    inYear >= minBirthYear &&
    inYear <= currentYear &&
    date.getUTCMonth() === Number(month) - 1 &&
    date.getUTCDate() === Number(day)
  );
}

/** Such as "15 October 1981", or "15 October". Empty where there is none. */
export function formatBirthdayDisplay(stored: string | null | undefined): string {
  const { day, month, year } = parseBirthday(stored);
  if (day === "") return "";
  const date = new Date(Number(year || anyYear), Number(month) - 1, Number(day));
  return year ? formatLongDate(date) : formatDayAndMonth(date);
}
