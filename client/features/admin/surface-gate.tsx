import type { ReactNode } from "react";
import { AdminSurfaceChecking, AdminSurfaceError } from "./gate/gate-pages";
import { AdminTwoFactorGate } from "./gate/two-factor-gate";
import { useAdminSurfaceState } from "./gate/use-admin-surface-state";

/** Shows the console to those whom the service lets in, and everybody else what stands in their way. */
export function AdminSurfaceGate({ children }: { children: ReactNode }) {
  const state = useAdminSurfaceState();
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
