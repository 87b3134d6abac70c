import { type ReactNode, useState } from "react";
import type { SessionHydration } from "~/client/api/session/hydration";
import { ProtectedBoundary } from "~/client/features/auth/protected-boundary";
import { AdminSurfaceChecking, AdminSurfaceError } from "./gate/gate-pages";
import { AdminTwoFactorGate } from "./gate/two-factor-gate";
import { useAdminSurfaceState } from "./gate/use-admin-surface-state";

interface AdminSurfaceProps {
  sessionHydration: SessionHydration;
  children: ReactNode;
}

/** Shows the console to those whom the service lets in, and everybody else what stands in their way. */
export function AdminSurface({ sessionHydration, children }: AdminSurfaceProps) {
  const [isSentAway, setSentAway] = useState(false);
  // Whoever is on the way to another host isn't led to the sign-in of this one.
  if (isSentAway) return <AdminSurfaceChecking />;
  return (
    <ProtectedBoundary sessionHydration={sessionHydration}>
      <AdminSurfaceGate onSentAway={() => setSentAway(true)}>{children}</AdminSurfaceGate>
    </ProtectedBoundary>
  );
}

interface AdminSurfaceGateProps {
  onSentAway: () => void;
  children: ReactNode;
}

function AdminSurfaceGate({ onSentAway, children }: AdminSurfaceGateProps) {
  const state = useAdminSurfaceState(onSentAway);
  switch (state.gate) {
    case "allowed":
      return children;
    case "two-factor":
      return <AdminTwoFactorGate {...state} />;
    case "error":
      return <AdminSurfaceError {...state} />;
    case "checking":
      return <AdminSurfaceChecking />;
  }
}
