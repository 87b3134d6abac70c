import { useMfaStatus } from "~/client/api/mfa";
import { mfaStatusFromAnswer, type TwoFactorStatus } from "./code-entry/two-factor";

type TwoFactorStatusQuery =
  | { status: "pending" }
  | { status: "error"; retrying: boolean; retry: () => void }
  | { status: "ready"; state: TwoFactorStatus };

interface TwoFactorStatusOptions {
  /** Asks again only after a change that was made here. */
  onlyWhenChanged?: boolean;
}

export function useTwoFactorStatus({
  onlyWhenChanged = false,
}: TwoFactorStatusOptions = {}): TwoFactorStatusQuery {
  const { data, isError, isFetching, refetch } = useMfaStatus({
    query: {
      select: mfaStatusFromAnswer,
      ...(onlyWhenChanged && {
        staleTime: Number.POSITIVE_INFINITY,
        refetchOnWindowFocus: false,
        refetchOnReconnect: false,
      }),
    },
  });
  if (data) return { status: "ready", state: data };
  return isError
    ? { status: "error", retrying: isFetching, retry: () => void refetch() }
    : { status: "pending" };
}
