import { useEffect, useEffectEvent, useRef, useState } from "react";
import { StaffRefusalCounterStore } from "~/client/base/connectivity";
import { queryClient } from "~/client/base/query-cache";
import { useSignOut } from "~/client/features/auth/use-sign-out";
import { adminMeQueryKey, useAdminMeQuery } from "../endpoints/identity";
import { type AdminAccess, adminAccessDecision, adminMeRetry } from "./access-decision";
import { adminSignOut } from "./leave-console";

type AdminSurfaceState =
  | { gate: "checking" }
  | { gate: "allowed" }
  | {
      gate: "two-factor";
      /** The new session has its second factor: the service is asked anew. */
      onEnabled: () => void;
      checking: boolean;
      /** Something is on screen that mustn't go, such as the recovery codes. */
      held: boolean;
      onLockChange: (held: boolean) => void;
    }
  | { gate: "error"; retrying: boolean; onRetry: () => void; signingOut: boolean; onSignOut: () => void };

/** Who stands before the console, and what they see. */
export function useAdminSurfaceState(onSentAway: () => void): AdminSurfaceState {
  const { status, error, data, isFetching, refetch } = useAdminMeQuery({
    query: { staleTime: Number.POSITIVE_INFINITY, retry: adminMeRetry },
  });
  const decision = adminAccessDecision(status, error);
  // Whoever was let in keeps their work while the service is out of reach.
  const access = decision === "unavailable" && data ? "admin" : decision;
  const { status: signOutStatus, signOut } = useSignOut();
  const [held, setHeld] = useState(false);
  useFarewell(access, onSentAway);
  useRefusalWatch();

  const isOut = access === "signed-out" || access === "not-admin";
  if (access === "needs-two-factor" || (held && !isOut)) {
    const onEnabled = () => void refetch();
    return { gate: "two-factor", onEnabled, checking: isFetching, held, onLockChange: setHeld };
  }
  if (access === "unavailable") {
    return {
      gate: "error",
      retrying: isFetching,
      onRetry: () => void refetch(),
      signingOut: signOutStatus === "signing-out",
      onSignOut: () => void signOut(),
    };
  }
  return { gate: access === "admin" ? "allowed" : "checking" };
}

function useFarewell(access: AdminAccess, onSentAway: () => void): void {
  const isLeaving = useRef(false);
  const leave = useEffectEvent(() => {
    onSentAway();
    void adminSignOut();
  });
  useEffect(() => {
    if (access !== "not-admin" || isLeaving.current) return;
    isLeaving.current = true;
    leave();
  }, [access]);
}

/**
 * Staff may lose their role in the middle of the work. The next refusal, whatever was asked for, closes the gate until
 * the service has said who they are, and what they had read is gone.
 */
function useRefusalWatch(): void {
  useEffect(
    () =>
      StaffRefusalCounterStore.subscribe(() => {
        const queryKey = adminMeQueryKey();
        if (queryClient.getQueryState(queryKey)?.status !== "success") return;
        void queryClient.resetQueries({ queryKey, exact: true });
        queryClient.removeQueries({ predicate: (query) => query.queryKey[0] !== queryKey[0] });
      }),
    [],
  );
}
