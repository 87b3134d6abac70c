import { z } from "zod";
import { defineQuery } from "~/client/api/endpoint";

const memorySchema = z.object({ id: z.string(), content: z.string() });
export type Memory = z.infer<typeof memorySchema>;

export const { useQuery: useListMemories } = defineQuery({
  path: (list: { limit: number }) => ["/v1/memories", list],
  answer: z.object({ items: z.array(memorySchema) }),
});
