import { z } from "zod";
import { readDayPeriod } from "./parts/day-period";

const mostWeeks = 52;

/** What the address says of the scorecard: so many weeks until now, or a period, and whose cards. */
export const scorecardSearchSchema = z
  .object({
    weeks: z.coerce.number().int().min(1).max(mostWeeks).optional().catch(undefined),
    from: z.string().optional().catch(undefined),
    to: z.string().optional().catch(undefined),
    account: z.string().min(1).optional().catch(undefined),
  })
  .transform(({ weeks, account, ...period }) => ({ weeks, account, ...readDayPeriod(period) }));
