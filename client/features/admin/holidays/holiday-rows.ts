import type { Holiday, HolidayDays } from "../endpoints/holidays";

export const holidayRowKey = ({ holiday, year }: Pick<Holiday, "holiday" | "year">): string =>
  `${holiday}:${year}`;

/** The years in their order; within each, the holidays stay in the service's. */
export function groupHolidaysByYear(rows: readonly Holiday[]): { year: number; holidays: Holiday[] }[] {
  const years = [...new Set(rows.map(({ year }) => year))].sort((one, other) => one - other);
  return years.map((year) => ({ year, holidays: rows.filter((row) => row.year === year) }));
}

/** What is wrong with the days, of which one that isn't chosen is empty. */
export function holidayProblem({ first_day, last_day }: HolidayDays): "missing" | "order" | null {
  if (!first_day || !last_day) return "missing";
  return last_day < first_day ? "order" : null;
}
