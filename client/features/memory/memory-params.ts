import { z } from "zod";
import { MemoryKind } from "~/client/api/value-sets";

export const MEMORY_VIEWS = ["board", "list", "map"] as const;
export type MemoryView = (typeof MEMORY_VIEWS)[number];

/** What the address says of the memory. Whatever is as usual stays out of it. */
export const memorySearchSchema = z.object({
  q: z.string().min(1).optional().catch(undefined),
  category: MemoryKind.optional().catch(undefined),
  view: z.enum(MEMORY_VIEWS).optional().catch(undefined),
  /** The person whose card is open. */
  contact: z.string().min(1).optional().catch(undefined),
});
export type MemorySearch = z.infer<typeof memorySearchSchema>;
