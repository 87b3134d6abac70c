import { z } from "zod";
import { readDayPeriod } from "./parts/day-period";

const longestWindow = 365;

/** What the address says of the costs: so many days until today, or a period. What it can't mean, it doesn't say. */
export const usageSearchSchema = z
  .object({
    days: z.coerce.number().int().min(1).max(longestWindow).optional().catch(undefined),
    from: z.string().optional().catch(undefined),
    to: z.string().optional().catch(undefined),
  })
  .transform(({ days, ...period }) => ({ days, ...readDayPeriod(period) }));
