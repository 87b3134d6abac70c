/*
 * Bundles the three follow-up mutations for the components that use them, with the notices for
 * setting and cancelling built in.
 */
import { showFailure, showNotice } from "~/client/api/notices";
import {
  type FollowUpRequest,
  useCancelFollowUp,
  useMarkFollowUpSeen,
  useSetFollowUp,
} from "./follow-ups-api";

/** Sets and ends the timers of mails and chats, and tells what came of it. */
export function useFollowUpActions() {
  const onError = (error: Error) => showFailure(error);
  const setting = useSetFollowUp({
    mutation: {
      // The kind of the request picks the text, so each kind needs its own toast entry.
      onSuccess: (_, { kind }) => void showNotice("info", `followUps:toast.${kind}`),
      onError,
    },
  });
  const cancelling = useCancelFollowUp({ mutation: { onError } });
  // Has no error handler here, unlike the other two: the user didn't ask for this call.
  const { mutate: seen } = useMarkFollowUpSeen();
  return {
    // onDone belongs to this one call and comes on top of the success notice above.
    set: (request: FollowUpRequest, onDone?: () => void) => setting.mutate(request, { onSuccess: onDone }),
    isSetting: setting.isPending,
    cancel: cancelling.mutate,
    isCancelling: cancelling.isPending,
    seen,
  };
}
