import { z } from "zod";
import { defineQuery } from "~/client/api/endpoint";

const foundMailSchema = z.object({
  id: z.string(),
  sender_name: z.string(),
  sender_email: z.string(),
  subject: z.string(),
  snippet: z.string(),
});

export const { queryKey: mailSearchQueryKey, useQuery: useMailSearch } = defineQuery({
  path: (search: { q: string; limit: number }) => ["/v1/mail/search", search],
  answer: z.array(foundMailSchema),
});
