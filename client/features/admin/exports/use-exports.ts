import { useAccountExportsQuery, useLegalCaseExportsQuery } from "../endpoints/exports";
import { useAdminMeQuery } from "../endpoints/identity";

const BUILDING_POLL_MS = 5_000;

type Status = { status: string } | null;

/** An export that is being put together is asked for again until it is done. */
const pollInterval = (exports: readonly Status[] = []) =>
  exports.some((one) => one?.status === "building") && BUILDING_POLL_MS;

export const useAccountExports = (accountId: string | undefined) =>
  useAccountExportsQuery(accountId, {
    query: { refetchInterval: ({ state: { data } }) => pollInterval(data && [data.support, data.legal]) },
  });

export const useLegalCaseExports = () =>
  useLegalCaseExportsQuery({ query: { refetchInterval: ({ state }) => pollInterval(state.data) } });

/** Whether whoever works here may hand out data for a legal case; not as long as that isn't known. */
export function useLegalCaseAllowed(): boolean {
  const { data: me } = useAdminMeQuery();
  return useAccountExports(me?.account_id).data?.legal_allowed === true;
}
