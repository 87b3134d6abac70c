/*
 * Reads which event is waiting for an answer about its guests and sends the answer to the same
 * path, which is also listed under refreshes so that an answered question doesn't linger in the
 * cache.
 */
import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";

const connectPromptPath = "/v1/calendar/connect-prompt";

/** The event whose guests have no invitation yet. */
export const { useQuery: useCalendarConnectPrompt } = defineQuery({
  path: connectPromptPath,
  answer: z.object({ pending: z.object({ event_id: z.string() }).nullish().catch(null) }),
  staleTime: 60_000,
});

export const { useMutation: useAnswerConnectPrompt } = defineMutation({
  name: "answerConnectPrompt",
  path: connectPromptPath,
  body: ({ answer }: { answer: "connect" | "later" | "never" }) => ({ answer }),
  answer: z.unknown(),
  refreshes: [connectPromptPath],
});
