import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { withParameters } from "~/client/api/path";
import { answerList } from "~/client/api/valid-items";
import { dashboardPath } from "./dashboard";

const usageStaleMs = 30_000;
const FX_RATES_STALE_MS = 60 * 60_000;

const countsShape = {
  cost_usd: z.number(),
  calls: z.number(),
  input_tokens: z.number(),
  output_tokens: z.number(),
  cache_read_tokens: z.number(),
};

const usageRowSchema = z.object({
  /** Tier, model and effort joined by colons, a day, or a user; empty for the service's own jobs. */
  key: z.string(),
  ...countsShape,
});
export type UsageRow = z.infer<typeof usageRowSchema>;

const usageReportSchema = z.object({
  totals: z.object({ ...countsShape, cache_hit_ratio: z.number().nullable() }),
  by_model: answerList(usageRowSchema),
  by_day: answerList(usageRowSchema),
  by_user: answerList(usageRowSchema),
});
export type UsageReport = z.infer<typeof usageReportSchema>;

/** Days back from today, or from one date to another, both included. */
export type UsagePeriod = { days?: number; since?: string; until?: string };

const usagePath = "/v1/admin/usage";

export const { useQuery: useUsageQuery } = defineQuery({
  path: (period: UsagePeriod) => [usagePath, period],
  answer: usageReportSchema,
  staleTime: usageStaleMs,
});

export const { useMutation: useClearUsageMutation } = defineMutation({
  name: "clearUsage",
  method: "DELETE",
  path: (period: UsagePeriod) => withParameters(usagePath, period),
  answer: z.object({ deleted: z.number() }),
  refreshes: [usagePath, dashboardPath],
});

export const { useQuery: useFxQuery } = defineQuery({
  path: "/v1/admin/fx",
  /** Roubles for a dollar, of which day, and whether a newer rate couldn't be had. */
  answer: z.object({ rate: z.number(), date: z.string(), stale: z.boolean() }),
  staleTime: FX_RATES_STALE_MS,
});
