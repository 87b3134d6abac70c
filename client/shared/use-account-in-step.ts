/*
 * Listens to this tab's mutations and, when one that changes the account succeeds, posts a message
 * on which the other tabs refresh "/v1/me".
 */
import { useEffect } from "react";
import { queryClient, refreshQueries } from "~/client/base/query-cache";

/**
 * Compared with the first part of a mutation's key; a mutation without such a key goes
 * unannounced.
 */
const accountChanges = ["updateMe", "updatePreferences", "uploadAvatar"];

/** What one tab saves of the profile and the preferences, the others read anew. */
export function useAccountInStep(): void {
  useEffect(() => {
    const tabs = new BroadcastChannel("orvik.account");
    // A channel doesn't hear its own messages.
    tabs.onmessage = () => refreshQueries("/v1/me");
    const stop = queryClient.getMutationCache().subscribe((event) => {
      const [name] = event.mutation?.options.mutationKey ?? [];
      const isSaved = event.type === "updated" && event.action.type === "success";
      if (isSaved && accountChanges.some((change) => change === name)) tabs.postMessage(null);
    });
    return () => {
      stop();
      tabs.close();
    };
  }, []);
}
