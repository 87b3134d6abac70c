import { isApiError } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { useProposals } from "~/client/features/proposals/proposals-api";
import { useActiveCircle } from "~/client/shared/circle/active-circle";
import { circleCanPrepareSends } from "~/client/shared/circle/send-mode";
import { isWaitingIn, readWaitingDrafts, type WaitingPlace } from "./waiting-drafts";

const WAITING_LIST_STALE_MS = 30_000;
const WAITING_LIST_REFETCH_MS = 60_000;

/** What the member prepared and the owner has yet to decide, in their circle alone. */
export function useWaitingList(place: WaitingPlace) {
  const access = useActiveCircle();
  const enabled = circleCanPrepareSends(access);
  const { data, isError, refetch } = useProposals(
    { prepared_by: "me" },
    {
      query: {
        enabled,
        staleTime: WAITING_LIST_STALE_MS,
        refetchInterval: WAITING_LIST_REFETCH_MS,
        select: readWaitingDrafts,
      },
    },
  );
  return {
    owner: enabled && access.kind === "circle" ? (access.ownerName ?? null) : null,
    drafts: enabled && data ? data.filter((draft) => isWaitingIn(place, draft)) : [],
    /** Nothing could be read yet. */
    failed: enabled && isError && !data,
    retry: () => void refetch(),
  };
}

const decidedCodes = ["http_404", "http_409", "proposal_closed"];

/** Tells why a draft could not be changed: often the owner has decided in the meantime. */
export const showWaitingFailure = (error: unknown) =>
  isApiError(error) && decidedCodes.includes(error.code)
    ? showFailure(error, "errors:api.proposalClosed")
    : showFailure(error);
