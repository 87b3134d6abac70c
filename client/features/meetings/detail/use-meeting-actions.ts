/*
 * Bundles saving, rewriting and deleting for one meeting, with a shared way to report failures and
 * one `busy` flag.
 */
import { useNavigate } from "@tanstack/react-router";
import { showFailure } from "~/client/api/notices";
import { screenPaths } from "~/client/base/paths";
import { useDeleteMeeting, useRewriteNotes, useUpdateMeeting } from "../meetings-api";

/** What can be done to a meeting, one thing at a time. */
export function useMeetingActions(id: string) {
  const navigate = useNavigate();
  const mutation = { onError: (error: Error) => void showFailure(error, "meetings:errors.save") };
  const update = useUpdateMeeting({ mutation });
  const rewriting = useRewriteNotes({ mutation });
  const removal = useDeleteMeeting({ mutation });
  // The functions don't look at `busy` themselves; whoever offers them has to hold back presses
  // while it is true.
  return {
    saveNotes: (text: string) => update.mutate({ id, user_notes: text }),
    rewrite: () => rewriting.mutate(id),
    // Leaves only once the deletion succeeded, and replaces the history entry so that going back
    // doesn't lead to the deleted meeting.
    remove: () =>
      removal.mutate(id, { onSuccess: () => void navigate({ to: screenPaths.meetings, replace: true }) }),
    busy: update.isPending || rewriting.isPending || removal.isPending,
  };
}

export type MeetingActions = ReturnType<typeof useMeetingActions>;
