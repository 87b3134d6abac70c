import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { isApiError } from "~/client/api/errors";
import { apiPath } from "~/client/api/path";
import { answerList, listOf } from "~/client/api/valid-items";
import { defaultQueryRetries } from "~/client/base/query-cache";

const recapPath = "/v1/recap";
const bannerPath = "/v1/recap/banner";

const RECAP_STALE_MS = 60_000;
const RECAP_BANNER_STALE_MS = 300_000;

const count = z.number().catch(0);
const text = z.string().nullish().catch(null);

const itemSchema = z.object({
  type: z.enum(["card", "renewal", "mail"]),
  id: z.string().catch(""),
  /** Of a renewal, what is renewed. */
  kind: text,
  title: z.string().catch(""),
  amount: z.number().nullish().catch(null),
  due: text,
  at: z.string().catch(""),
});
export type RecapItem = z.infer<typeof itemSchema>;

const lineSchema = z.object({
  id: z.string(),
  count,
  items: listOf(itemSchema),
  /** So many things stand behind the figure beside those in the list. */
  more: count,
  /** Against the month before. */
  change: z.number().nullish().catch(null),
});
export type RecapLine = z.infer<typeof lineSchema>;

const tipSchema = z.object({
  setting: z.string(),
  category: text,
  /** So many of these cards were put away. */
  dismissed: count,
});
export type RecapTip = z.infer<typeof tipSchema>;

const marksSchema = z.object({ month: z.string(), opened_at: text, dismissed_at: text, tip_kept_at: text });

const recapSchema = marksSchema
  .extend({
    months: listOf(z.object({ month: z.string() })),
    /** The month that the changes are measured against. */
    previous_month: text,
    total: count,
    /** Counted only from the day on which the user joined. */
    partial: z.boolean().catch(false),
    joined_on: text,
    since: z.string().catch(""),
    timezone: z.string().catch(""),
    lines: answerList(lineSchema),
    tip: tipSchema.nullish().catch(null),
    /** There is a story to it. */
    wrapped: z.boolean().catch(false),
    /** The month is over. */
    complete: z.boolean().catch(false),
  })
  // The month names the record, wherever it is cached.
  .transform((recap) => ({ ...recap, id: recap.month }));
export type Recap = z.infer<typeof recapSchema>;

/** Whether there is no recap of the month that was asked for, or none at all. */
export const isRecapUnavailable = (error: unknown): boolean =>
  isApiError(error) && error.code === "recap_unavailable";

const { useQuery: useRecap } = defineQuery({
  path: ({ month }: { month?: string }) => (month ? ([recapPath, { month }] as const) : recapPath),
  answer: recapSchema,
  staleTime: RECAP_STALE_MS,
});

/** The recap of a month; without one, of the latest. */
export const useRecapMonth = (month?: string) =>
  useRecap(
    { month },
    {
      query: { retry: (failures, error) => !isRecapUnavailable(error) && failures < defaultQueryRetries },
    },
  );

/** Whether a month that is over waits to be looked at. */
export const { useQuery: useRecapBanner } = defineQuery({
  path: bannerPath,
  answer: z.object({ show: z.boolean().catch(false), month: z.string() }),
  staleTime: RECAP_BANNER_STALE_MS,
});

interface SeenMark {
  month: string;
  how: "opened" | "tip_kept" | "dismissed";
}

export const { useMutation: useMarkRecapSeen } = defineMutation({
  name: "markMonthlyRecapSeen",
  path: ({ month }: SeenMark) => apiPath`/v1/recap/${month}/seen`,
  body: ({ how }) => ({ how }),
  answer: marksSchema,
  shows: ({ month, how }) =>
    ({
      opened: [],
      tip_kept: { path: recapPath, id: month, change: { tip: null } },
      dismissed: { path: bannerPath, change: { show: false } },
    })[how],
  keeps: ({ month, ...marks }) => ({
    path: recapPath,
    id: month,
    change: { ...marks, ...(marks.tip_kept_at && { tip: null }) },
  }),
  refreshes: [bannerPath],
});
