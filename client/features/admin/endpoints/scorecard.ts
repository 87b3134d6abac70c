/*
 * Reads the scorecard of what became of cards: one total over everything and, for each kind, a
 * total with counts by week. The filter goes along with the path, so each filter has an answer of
 * its own.
 */
import { z } from "zod";
import { defineQuery } from "~/client/api/endpoint";
import { answerList, listOf } from "~/client/api/valid-items";

const SCORECARD_STALE_MS = 60_000;

/**
 * A bare shape and not a schema, because it is used twice: wrapped as it is for the totals, and
 * spread beside the week in by_week. A dismiss reason whose count isn't a number reads as 0, while
 * a rate can be null, which isn't a rate of zero.
 */
const countsShape = {
  created: z.number(),
  delivered: z.number(),
  accepted: z.number(),
  opened: z.number(),
  done_for_you: z.number(),
  handled_elsewhere: z.number(),
  expired: z.number(),
  snoozed: z.number(),
  undone: z.number(),
  dismissed: z.number(),
  open: z.number(),
  undone_done_for_you: z.number(),
  dismiss_reasons: z.record(z.string(), z.number().catch(0)),
  rates: z.object({
    accepted: z.number().nullable(),
    dismissed: z.number().nullable(),
    undone: z.number().nullable(),
  }),
};
const countsSchema = z.object(countsShape);
export type CardCounts = z.infer<typeof countsSchema>;

const scorecardSchema = z.object({
  /** The oldest first. */
  weeks: answerList(z.string()),
  overall: z.object({ total: countsSchema }),
  kinds: answerList(
    z.object({
      kind: z.string(),
      total: countsSchema,
      by_week: listOf(z.object({ week: z.string(), ...countsShape })),
    }),
  ),
});
export type Scorecard = z.infer<typeof scorecardSchema>;

export type ScorecardFilter = { weeks?: number; since?: string; until?: string; account_id?: string };

export const { useQuery: useScorecardQuery } = defineQuery({
  path: (filter: ScorecardFilter) => ["/v1/admin/proactive/scorecard", filter],
  answer: scorecardSchema,
  staleTime: SCORECARD_STALE_MS,
});
