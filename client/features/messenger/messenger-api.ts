import { z } from "zod";
import { defineQuery } from "~/client/api/endpoint";
import { messengerPath } from "~/client/shared/chats/chats-api";

const foundMessageSchema = z.object({
  /** Unique within its chat. */
  id: z.number(),
  chat_id: z.string(),
  chat_title: z.string(),
  text: z.string(),
});

/** Finds messages of every connected messenger. */
export const { queryKey: telegramSearchQueryKey, useQuery: useTelegramSearch } = defineQuery({
  path: (search: { q: string; limit: number }) => [`${messengerPath}/search`, search],
  answer: z.array(foundMessageSchema),
});
