import { useQuery } from "@tanstack/react-query";
import { z } from "zod";
import { defineMutation, defineQuery } from "./endpoint";
import { fileFormRequest, formOf } from "./file-form";
import { ConsentPrompt } from "./value-sets";

/** The account of the signed-in user. Screens that need further fields read them through schemas of their own. */
export const profileSchema = z.looseObject({
  id: z.string(),
  email: z.string(),
  email_verified: z.boolean(),
  has_password: z.boolean(),
  display_name: z.string().nullish(),
  avatar_url: z.string().nullish(),
  consent_prompt: ConsentPrompt.nullish().catch(null),
  language: z.string().nullish(),
  timezone: z.string().nullish(),
});
export type Profile = z.infer<typeof profileSchema>;

export const {
  fetch: getMe,
  queryKey: meQueryKey,
  queryOptions: meQueryOptions,
  useQuery: useMe,
} = defineQuery({ path: "/v1/me", answer: profileSchema });

/** The profile as the service has it, without changes that are still on their way. */
export const useSavedProfile = () => useQuery(meQueryOptions());

/** Route guards read the cached profile, so a change stands there before the page moves on. */
const keepsProfile = (profile: Profile) => ({ path: "/v1/me", id: profile.id, change: profile });

interface ProfileChanges {
  display_name?: string;
  language?: string;
  timezone?: string;
  /** Null takes the picture away. */
  avatar_url?: null;
}

export const { fetch: updateMe, useMutation: useUpdateMe } = defineMutation({
  name: "updateMe",
  method: "PATCH",
  path: "/v1/me",
  body: (changes: ProfileChanges) => changes,
  answer: profileSchema,
  shows: (change) => ({ path: "/v1/me", change }),
  keeps: keepsProfile,
});

export const { useMutation: useAcceptTerms } = defineMutation({
  name: "acceptTerms",
  path: "/v1/me/consent",
  body: (consent: { accepted: true }) => consent,
  answer: profileSchema,
  keeps: keepsProfile,
});

export const { fetch: uploadAvatar, useMutation: useUploadAvatar } = defineMutation({
  name: "uploadAvatar",
  path: "/v1/me/avatar",
  body: ({ file }: { file: File }) => formOf({ file }),
  answer: profileSchema,
  request: fileFormRequest,
  keeps: keepsProfile,
});
