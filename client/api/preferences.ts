import { z } from "zod";
import { isTelegramHost } from "~/client/base/host";
import { whilePageIsOpen } from "~/client/base/page-leave";
import { queryClient } from "~/client/base/query-cache";
import { defineMutation, defineQuery } from "./endpoint";
import { type PreferenceChanges, parseUserPreferences, type UserPreferences } from "./preference-values";
import { shownAnswer } from "./unsaved-changes";

const path = "/v1/me/preferences";

/** The preferences as they are stored: one flat object, whose keys this client knows only in part. */
const storedPreferencesSchema = z.record(z.string(), z.unknown());

const preferences = defineQuery({ path, answer: storedPreferencesSchema.catch({}) });
export const { queryOptions: preferencesQueryOptions } = preferences;

/** What changes. Of a list, such as that of the kinds of notification, one item: that is told by the list as it is. */
type PreferenceUpdate = PreferenceChanges | ((stored: UserPreferences) => PreferenceChanges);

/** Saves the changed preferences. They show at once, and no longer when the service refuses them. */
export const { fetch: updatePreferences, useMutation: useUpdatePreferences } = defineMutation({
  name: "updatePreferences",
  method: "PATCH",
  path,
  wholeBody: async (update: PreferenceUpdate, options) => {
    if (typeof update !== "function") return update;
    const readAndUpdate = async () => update(parseUserPreferences(await preferences.fetch(options)));
    // A page that is left has no time to read.
    return whilePageIsOpen<object>(readAndUpdate(), shownChanges);
  },
  answer: storedPreferencesSchema,
  shows: (update) => ({
    path,
    change: typeof update === "function" ? (stored) => update(parseUserPreferences(stored)) : update,
  }),
  keeps: (stored) => ({ path, change: stored }),
});

/** Whatever shows as changed and isn't saved yet. */
function shownChanges(): object {
  const queryKey = preferences.queryKey();
  const saved = Object(queryClient.getQueryData(queryKey));
  const shown = Object.entries(Object(shownAnswer(queryKey)));
  return Object.fromEntries(shown.filter(([name, value]) => value !== saved[name]));
}

/** The user's preferences. The mini app has none. */
export const useUserPreferences = () =>
  preferences.useQuery({ query: { select: parseUserPreferences, enabled: !isTelegramHost() } });
