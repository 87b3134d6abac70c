import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { apiPath } from "~/client/api/path";
import { answerList } from "~/client/api/valid-items";
import { circleGrantsSchema, circlePresetSchema } from "./levels";

export const circleMembershipSchema = z.object({
  id: z.string(),
  owner: z.object({ name: z.string().nullish(), email: z.string() }),
  preset: circlePresetSchema.catch("custom"),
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
  answer: answerList(circleMembershipSchema),
  staleTime: CIRCLES_STALE_TIME_MS,
});
export const { queryKey: circlesQueryKey, queryOptions: circlesQueryOptions, useQuery: useCircles } = circles;

/** Turns the notices of an owner's cards on or off. */
export const { useMutation: useSwitchCardNotifications } = defineMutation({
  name: "switchCardNotifications",
  method: "PATCH",
  path: ({ id }: { id: string; notify_cards: boolean }) => apiPath`/v1/circles/${id}`,
  body: ({ notify_cards }) => ({ notify_cards }),
  answer: circleMembershipSchema,
  shows: ({ id, notify_cards }) => ({ path: "/v1/circles", id, change: { notify_cards } }),
  keeps: (membership) => ({ path: "/v1/circles", id: membership.id, change: membership }),
});

export const isPaused = ({ status }: CircleMembership): boolean => status === "paused";

export const ownerName = ({ owner }: CircleMembership): string => owner.name?.trim() || owner.email;
