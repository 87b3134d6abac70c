/*
 * Reads the holidays and lets staff confirm the announced days of one or take that back. A
 * confirmation sends the whole announcement, while the caller passes only what the user changed,
 * so the stored record is read first and the changes are laid over it. A holiday has no id: its
 * name and year together identify it, in the path as well as in the list.
 */
import { z } from "zod";
import { recordWith } from "~/client/api/cached-records";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { apiPath } from "~/client/api/path";
import { answerList } from "~/client/api/valid-items";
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

const holidays = defineQuery({
  path: holidaysPath,
  answer: answerList(holidaySchema),
  staleTime: HOLIDAYS_STALE_MS,
});
export const { useQuery: useHolidaysQuery } = holidays;

type HolidayName = Pick<Holiday, "holiday" | "year">;

const holidayPath = ({ holiday, year }: HolidayName) => apiPath`/v1/admin/holidays/${holiday}/${year}`;
const changesHolidays = { answer: holidaySchema, refreshes: [holidaysPath, dashboardPath] };

/** What is announced of a holiday. */
export type Announcement = HolidayDays & { note: string };

/** As it was announced, or else as it is expected. */
export const announcementOf = ({ confirmed, expected, note }: Holiday): Announcement => ({
  ...(confirmed ?? expected),
  note: note ?? "",
});

interface AnnouncementChange {
  name: HolidayName;
  /** What the user began with. It counts where nothing is announced: nobody announces days that they haven't seen. */
  shown: Announcement;
  changes: Partial<Announcement>;
}

export const { useMutation: useConfirmHolidayMutation } = defineMutation({
  name: "confirmHoliday",
  method: "PUT",
  path: ({ name }: AnnouncementChange) => holidayPath(name),
  async wholeBody({ name: { holiday, year }, shown, changes }, options) {
    // Read again at the moment of sending, so a field that the user left alone keeps its stored
    // value and not the one that the form began with.
    const stored = recordWith({ holiday, year }, await holidays.fetch(options));
    // Later spreads win. If the 10th to the 12th are confirmed with a note and the changes hold
    // only a last_day of the 13th, the 10th to the 13th are sent with the note kept.
    const { note, ...days } = { ...(stored.confirmed ? announcementOf(stored) : shown), ...changes };
    // An empty note is sent as null, which announcementOf turns back into an empty text.
    return { ...days, note: note || null };
  },
  ...changesHolidays,
});

export const { useMutation: useUnconfirmHolidayMutation } = defineMutation({
  name: "unconfirmHoliday",
  method: "DELETE",
  path: holidayPath,
  ...changesHolidays,
});
