import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { answerList } from "~/client/api/valid-items";
import { CLEAR_TIMEOUT_MS, eventsPath } from "./calendar-api";

/* ORVIK's own calendar: its address for other programs, and its events' copies in the calendars outside. */

const feedPath = "/v1/calendar/feed";
const feedSchema = z.object({ url: z.string().min(1) });

/** The address at which a phone's calendar reads ORVIK's own. Whoever knows it may, so it is made when first wanted. */
export const { useQuery: useCalendarFeedUrl } = defineQuery({
  method: "POST",
  path: feedPath,
  answer: feedSchema,
  staleTime: Number.POSITIVE_INFINITY,
});

/** Makes another address. The old one stops working. */
export const { useMutation: useResetFeed } = defineMutation({
  name: "resetFeed",
  path: `${feedPath}/reset`,
  answer: feedSchema,
  keeps: (feed) => ({ path: feedPath, change: feed }),
});

const copySchema = z.object({
  id: z.string().min(1),
  provider: z.string().catch(""),
  title: z.string().catch(""),
  /** An instant, or the date of a whole day. */
  start: z.string().nullish().catch(null),
});

const copiesSchema = z.object({
  items: answerList(copySchema),
  total: z.int(),
});
export type CalendarCopies = z.infer<typeof copiesSchema>;

/** What ORVIK has put into the calendars outside. */
export const { fetch: getCalendarCopies } = defineQuery({
  path: "/v1/calendar/copies",
  answer: copiesSchema,
});

export const { useMutation: useRemoveCopies } = defineMutation({
  name: "removeCopies",
  path: "/v1/calendar/copies/remove",
  /** Without names, all copies go. */
  body: (ids: string[] | null) => ({ confirm: true, ids }),
  answer: z.unknown(),
  request: { timeoutMs: CLEAR_TIMEOUT_MS },
  refreshes: [eventsPath],
});
