import { queryOptions } from "@tanstack/react-query";
import { z } from "zod";
import { recordWith } from "~/client/api/cached-records";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { definePages } from "~/client/api/pages";
import { apiPath } from "~/client/api/path";
import { noAuthRequest } from "~/client/api/session/presets";
import { answerList } from "~/client/api/valid-items";
import {
  CIRCLE_AREAS,
  type CircleGrants,
  type CirclePreset,
  circleGrantsSchema,
  circlePresetSchema,
  presetOf,
} from "~/client/shared/circle/levels";

const circleMemberSchema = z
  .object({
    id: z.string(),
    name: z.string(),
    email: z.string().nullish(),
    preset: circlePresetSchema.catch("custom"),
    status: z.string(),
    grants: circleGrantsSchema,
  })
  // Saved under its preset's name, a choice would grant the preset's levels.
  .transform((member) => ({ ...member, preset: presetOf(member.preset, member.grants) }));
export type CircleMember = z.infer<typeof circleMemberSchema>;

const circleInviteSchema = z.object({
  id: z.string(),
  email: z.string(),
  preset: circlePresetSchema.catch("custom"),
  /** What the invited person will be let into. */
  grants: circleGrantsSchema,
  expires_at: z.string(),
  expired: z.boolean(),
});
export type CircleInvite = z.infer<typeof circleInviteSchema>;

/** Whom the user lets into their own space. */
const ownCircle = defineQuery({
  path: "/v1/circle",
  answer: z.object({
    members: answerList(circleMemberSchema),
    invites: answerList(circleInviteSchema),
    /** Whether members may act as the user. Until then they can only prepare what the user sends. */
    sends_enabled: z.boolean(),
  }),
  staleTime: 30_000,
});
export const { useQuery: useOwnCircle, queryOptions: ownCircleOptions } = ownCircle;

const activityVerbs = [
  "joined",
  "left",
  "removed",
  "opened",
  "prepared",
  "edited",
  "sent",
  "changed",
  "deleted",
  "approved",
  "declined",
  "added",
] as const;

const activityItemSchema = z.object({
  id: z.string(),
  member_name: z.string(),
  at: z.string(),
  /** Null for what is about the membership itself. */
  area: z.enum(CIRCLE_AREAS).nullable().catch(null),
  verb: z.enum(activityVerbs).catch("changed"),
  /** The dotted name of what was done, such as "messenger.dialog.pin". */
  action: z.string(),
  /** What it was done to, such as a subject; may be empty. */
  summary: z.string(),
});
export type CircleActivityItem = z.infer<typeof activityItemSchema>;

/** What members did in the user's space, the newest first. */
export const { useList: useCircleActivityPages, listOptions: circleActivityOptions } = definePages({
  path: () => ["/v1/circle/activity", { limit: 20 }],
  answer: z.object({ items: answerList(activityItemSchema), next_cursor: z.string().nullish() }),
  staleTime: 15_000,
});

/** What a person is let into. The levels count only for the preset "custom"; the others bring their own. */
export interface CircleAccessChoice {
  preset: CirclePreset;
  grants: CircleGrants;
}

/** What somebody touched of a person's access: single levels, or all of them with a preset. */
export type AccessChanges = { preset?: CirclePreset; grants?: Partial<CircleGrants> };

export const changedAccess = (
  { preset, grants }: CircleAccessChoice,
  changes: AccessChanges,
): CircleAccessChoice => ({
  preset: changes.preset ?? preset,
  grants: { ...grants, ...changes.grants },
});

const accessBody = ({ preset, grants }: CircleAccessChoice) =>
  preset === "custom" ? { preset, grants } : { preset };

/** The circle with its log: every change of it is read again, whatever became of the change. */
const refreshes = ["/v1/circle"];

export const { useMutation: useCreateInvite } = defineMutation({
  name: "createInvite",
  path: "/v1/circle/invites",
  body: ({ email, ...access }: CircleAccessChoice & { email: string }) => ({
    email: email.trim(),
    ...accessBody(access),
  }),
  twins: async ({ email }, options) =>
    (await ownCircle.fetch(options)).invites
      .filter((invite) => invite.email === email.trim().toLowerCase())
      .map((invite) => [invite.id, invite]),
  answer: z.unknown(),
  refreshes,
});

export const { useMutation: useResendInvite } = defineMutation({
  name: "resendInvite",
  path: (inviteId: string) => apiPath`/v1/circle/invites/${inviteId}/resend`,
  answer: z.unknown(),
  refreshes,
});

export const { useMutation: useCancelInvite } = defineMutation({
  name: "cancelInvite",
  method: "DELETE",
  path: (inviteId: string) => apiPath`/v1/circle/invites/${inviteId}`,
  answer: z.unknown(),
  refreshes,
});

export const { useMutation: useChangeMember } = defineMutation({
  name: "changeMember",
  method: "PATCH",
  path: ({ id }: { id: string; changes: AccessChanges }) => apiPath`/v1/circle/members/${id}`,
  wholeBody: async ({ id, changes }, options) =>
    accessBody(changedAccess(recordWith({ id }, (await ownCircle.fetch(options)).members), changes)),
  answer: z.unknown(),
  refreshes,
});

export const { useMutation: useRemoveMember } = defineMutation({
  name: "removeMember",
  method: "DELETE",
  path: (membershipId: string) => apiPath`/v1/circle/members/${membershipId}`,
  answer: z.unknown(),
  refreshes,
});

const invitePreviewSchema = z
  .object({
    owner: z.object({ name: z.string().nullish(), email: z.string() }),
    preset: circlePresetSchema.catch("custom"),
    grants: circleGrantsSchema,
    email_masked: z.string(),
    expires_at: z.string(),
  })
  .transform(({ owner, preset, grants, email_masked, expires_at }) => ({
    ownerName: owner.name?.trim() || owner.email,
    ownerEmail: owner.email,
    preset: presetOf(preset, grants),
    /** Only the areas that will be open. */
    areas: CIRCLE_AREAS.flatMap((area) => {
      const level = grants[area];
      return level === "off" ? [] : [{ area, level }];
    }),
    /** As the service masks it. */
    invitedEmail: email_masked,
    expiresAt: expires_at,
  }));
export type CircleInvitePreview = z.infer<typeof invitePreviewSchema>;

const { fetch: previewCircleInvite } = defineMutation({
  name: "previewCircleInvite",
  path: "/v1/circle/invites/preview",
  body: (token: string) => ({ token }),
  answer: invitePreviewSchema,
  request: noAuthRequest,
});

/** What an invite's link opens. Whoever holds the link may ask, signed in or not. */
export const invitePreviewOptions = (token: string) =>
  queryOptions({
    queryKey: ["circle", "invite-preview", token],
    queryFn: ({ signal }) => previewCircleInvite(token, { signal }),
    staleTime: Number.POSITIVE_INFINITY,
    retry: false,
  });

/** Joins the circle with the account that is signed in. The answer is the new membership. */
export const { fetch: acceptCircleInvite } = defineMutation({
  name: "acceptCircleInvite",
  path: "/v1/circle/invites/accept",
  body: (token: string) => ({ token }),
  answer: z.object({ id: z.string() }),
  refreshes: ["/v1/circles"],
});
