import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { apiPath } from "~/client/api/path";
import { briefContentSchema } from "./brief/brief";

export const { useQuery: useBrief } = defineQuery({
  path: (briefId: string) => apiPath`/v1/briefs/${briefId}`,
  answer: z.object({ content: briefContentSchema, created_at: z.string() }),
  // Only the change stream brings news of a brief.
  staleTime: Number.POSITIVE_INFINITY,
});

/** The refusal to build another brief on the same day. */
export const BRIEF_SEND_LIMITED_STATUS = 429;

/** Builds and delivers a brief at once. The answer may name the task that carries it. */
export const { useMutation: useSendBriefNow } = defineMutation({
  name: "sendBriefNow",
  path: ({ kind }: { kind: "daily" | "weekly" }) => ["/v1/briefs", { kind }] as const,
  answer: z.object({ task_id: z.string().nullish() }),
  refreshes: ["/v1/tasks"],
});

export const { useMutation: useSendWrapupNow } = defineMutation({
  name: "sendWrapupNow",
  path: "/v1/briefs/wrapup",
  answer: z.unknown(),
});
