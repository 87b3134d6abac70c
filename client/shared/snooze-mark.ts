import { z } from "zod";

/** On the row of a mail or a chat that was put off. */
export const snoozeMarkSchema = z
  .object({
    until: z.string(),
    /** The time is over, and it came back. */
    returned: z.boolean().catch(false),
  })
  .nullish()
  .catch(null);
export type SnoozeMark = z.infer<typeof snoozeMarkSchema>;
