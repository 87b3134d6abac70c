import { z } from "zod";
import { isTelegramHost } from "~/client/base/host";
import { defineMutation, defineQuery } from "./endpoint";
import { type PreferenceChanges, parseUserPreferences } from "./preference-values";

const path = "/v1/me/preferences";

/** The preferences as they are stored: one flat object, whose keys this client knows only in part. */
const storedPreferencesSchema = z.record(z.string(), z.unknown());

const preferences = defineQuery({ path, answer: storedPreferencesSchema.catch({}) });
export const { queryOptions: preferencesQueryOptions } = preferences;

/** Saves the changed preferences. They show at once, and no longer when the service refuses them. */
export const { fetch: updatePreferences, useMutation: useUpdatePreferences } = defineMutation({
  name: "updatePreferences",
  method: "PATCH",
  path,
  body: (changes: PreferenceChanges) => changes,
  answer: storedPreferencesSchema,
  shows: (change) => ({ path, change }),
  keeps: (stored) => ({ path, change: stored }),
});

/** The user's preferences. The mini app has none. */
export const useUserPreferences = () =>
  preferences.useQuery({ query: { select: parseUserPreferences, enabled: !isTelegramHost() } });
