import { z } from "zod";
import { defineMutation, defineQuery } from "./endpoint";

/** The stored preferences as the service gives them: one flat object, whose keys this client knows only in part. */
const storedPreferencesSchema = z.record(z.string(), z.unknown()).catch({});

export const {
  fetch: getPreferences,
  queryKey: preferencesQueryKey,
  queryOptions: preferencesQueryOptions,
  useQuery: usePreferencesQuery,
} = defineQuery({ path: "/v1/me/preferences", answer: storedPreferencesSchema });

/** Sends only the changed keys; the answer is the whole object. */
export const { fetch: updatePreferences, useMutation: usePatchPreferences } = defineMutation({
  name: "updatePreferences",
  method: "PATCH",
  path: "/v1/me/preferences",
  body: (changes: Record<string, unknown>) => changes,
  answer: storedPreferencesSchema,
});
