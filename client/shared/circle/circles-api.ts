import { z } from "zod";
import { defineQuery } from "~/client/api/endpoint";
import { circleGrantsSchema, circlePresetSchema } from "./levels";

export const circleMembershipSchema = z.object({
  id: z.string(),
  owner: z.object({ name: z.string().nullish(), email: z.string() }),
  preset: circlePresetSchema,
  status: z.string(),
  grants: circleGrantsSchema,
  /** Whether members may act as the owner. Until then they can only prepare what the owner sends. */
  sends_enabled: z.boolean().catch(false),
  /** Whether the member is told of the owner's cards. */
  notify_cards: z.boolean().catch(false),
});
export type CircleMembership = z.infer<typeof circleMembershipSchema>;

const CIRCLES_STALE_TIME_MS = 5 * 60_000;

/** The circles that the user was let into. */
export const circles = defineQuery({
  path: "/v1/circles",
  answer: z.array(circleMembershipSchema),
  staleTime: CIRCLES_STALE_TIME_MS,
});
export const { queryKey: circlesQueryKey, queryOptions: circlesQueryOptions, useQuery: useCircles } = circles;

export const isPaused = ({ status }: CircleMembership): boolean => status === "paused";

export const ownerName = ({ owner }: CircleMembership): string => owner.name?.trim() || owner.email;
