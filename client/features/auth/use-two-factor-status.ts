/*
 * Turns the service's answer about two-factor authentication into one state for the screens to
 * switch on: pending, error with a retry, or ready.
 */
import { type MfaStatus, useMfaStatus } from "~/client/api/mfa";

type TwoFactorStatus =
  | { status: "on"; recoveryCodesLeft: number; sessionPassed: boolean }
  | { status: "off"; reauthRequired: boolean };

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
  // With onlyWhenChanged the answer never grows stale by age, and neither focus nor a reconnect
  // fetches it again, so a new one has to be asked for explicitly.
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
  // Data goes before the error, so a failed refetch keeps the last known state on screen.
  if (data) return { status: "ready", state: data };
  return isError
    ? { status: "error", retrying: isFetching, retry: () => void refetch() }
    : { status: "pending" };
}

/**
 * Fields missing from the answer become 0 or false.
 */
function mfaStatusFromAnswer(answer: MfaStatus): TwoFactorStatus {
  return answer.enabled
    ? {
        status: "on",
        recoveryCodesLeft: answer.recovery_codes_left ?? 0,
        sessionPassed: answer.session_mfa ?? false,
      }
    : { status: "off", reauthRequired: answer.reauth_required ?? false };
}
