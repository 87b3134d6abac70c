import { z } from "zod";
import { defineQuery } from "~/client/api/endpoint";

const contactSchema = z.object({
  id: z.string(),
  name: z.string(),
  identities: z.array(z.object({ kind: z.string(), value: z.string() })).catch([]),
});
export type Contact = z.infer<typeof contactSchema>;

const contactSearchLimit = 8;

/** The contacts whose names fit what somebody is typing. */
export const { useQuery: useContactSearch } = defineQuery({
  path: (text: string) => ["/v1/contacts", { q: text, limit: contactSearchLimit }] as const,
  answer: z.object({ items: z.array(contactSchema) }),
  staleTime: 10_000,
});
