import { z } from "zod";

/** Shows the page of a month whose story would open over it. */
export const RECAP_PAGE_VIEW = "page";

/** What the address says of the recap. Without a month it is the latest one. */
export const recapSearchSchema = z.object({
  month: z
    .string()
    .regex(/^\d{4}-(0[1-9]|1[0-2])$/)
    .optional()
    .catch(undefined),
  view: z.literal(RECAP_PAGE_VIEW).optional().catch(undefined),
});
