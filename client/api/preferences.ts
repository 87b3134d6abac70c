import { useMutationState } from "@tanstack/react-query";
import { useCallback } from "react";
import { z } from "zod";
import { isTelegramHost } from "~/client/stores/host";
import { queryClient } from "~/client/stores/query-cache";
import { defineMutation, defineQuery, type MutationCall } from "./endpoint";
import { type PreferenceChanges, parseUserPreferences } from "./preference-values";

/** The preferences as they are stored: one flat object, whose keys this client knows only in part. */
const storedPreferencesSchema = z.record(z.string(), z.unknown());
type StoredPreferences = z.infer<typeof storedPreferencesSchema>;

const preferences = defineQuery({
  path: "/v1/me/preferences",
  answer: storedPreferencesSchema.catch({}),
});
export const { queryKey: preferencesQueryKey, queryOptions: preferencesQueryOptions } = preferences;

const preferenceUpdate = defineMutation({
  name: "updatePreferences",
  method: "PATCH",
  path: "/v1/me/preferences",
  body: (changes: PreferenceChanges) => changes,
  answer: storedPreferencesSchema,
  onAnswer: keepPreferences,
});

export const { fetch: updatePreferences } = preferenceUpdate;

/** The answer is the whole object. A read that began before it would bring back the old one. */
function keepPreferences(stored: StoredPreferences): void {
  void queryClient.cancelQueries({ queryKey: preferencesQueryKey() });
  queryClient.setQueryData(preferencesQueryKey(), stored);
}

/**
 * Saves the changed preferences. `useUserPreferences` shows them at once, and no longer when the service refuses
 * them. One save waits for the other, so that their answers arrive in the order of the user's choices.
 */
export function useUpdatePreferences({
  mutation,
  request,
}: MutationCall<PreferenceChanges, StoredPreferences> = {}) {
  return preferenceUpdate.useMutation({
    mutation: { scope: { id: preferenceUpdate.mutationKey.join() }, ...mutation },
    request,
  });
}

/** The user's preferences with the changes that are being saved. The mini app has none. */
export function useUserPreferences() {
  const unsaved = useMutationState({
    filters: { mutationKey: preferenceUpdate.mutationKey, status: "pending" },
    select: ({ state }) => storedPreferencesSchema.parse(state.variables),
  });
  const select = useCallback(
    (stored: StoredPreferences) => parseUserPreferences(Object.assign({}, stored, ...unsaved)),
    [unsaved],
  );
  return preferences.useQuery({ query: { select, enabled: !isTelegramHost() } });
}
