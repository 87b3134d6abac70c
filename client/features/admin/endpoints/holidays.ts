import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { apiPath } from "~/client/api/path";
import { dashboardPath } from "./dashboard";

const HOLIDAYS_STALE_MS = 60_000;
export const HOLIDAY_NOTE_MAX = 300;

const daysSchema = z.object({ first_day: z.string(), last_day: z.string() });
export type HolidayDays = z.infer<typeof daysSchema>;

const holidaySchema = z.object({
  holiday: z.string(),
  year: z.number(),
  islamic: z.boolean(),
  expected: daysSchema,
  confirmed: daysSchema.nullable(),
  changed: z.boolean(),
  checking: z.boolean(),
  confirmed_by: z.string().nullable(),
  confirmed_at: z.string().nullable(),
  note: z.string().nullable(),
});
export type Holiday = z.infer<typeof holidaySchema>;

const holidaysPath = "/v1/admin/holidays";

export const { useQuery: useHolidaysQuery } = defineQuery({
  path: holidaysPath,
  answer: z.array(holidaySchema),
  staleTime: HOLIDAYS_STALE_MS,
});

type HolidayName = Pick<Holiday, "holiday" | "year">;

const holidayPath = ({ holiday, year }: HolidayName) => apiPath`/v1/admin/holidays/${holiday}/${year}`;
const changesHolidays = { answer: holidaySchema, refreshes: [holidaysPath, dashboardPath] };

export const { useMutation: useConfirmHolidayMutation } = defineMutation({
  name: "confirmHoliday",
  method: "PUT",
  path: holidayPath,
  body: ({ first_day, last_day, note }: HolidayName & HolidayDays & Pick<Holiday, "note">) => ({
    first_day,
    last_day,
    note,
  }),
  ...changesHolidays,
});

export const { useMutation: useUnconfirmHolidayMutation } = defineMutation({
  name: "unconfirmHoliday",
  method: "DELETE",
  path: holidayPath,
  ...changesHolidays,
});
