import { useLocation, useNavigate } from "@tanstack/react-router";
import { type ReactNode, useEffect, useRef, useState } from "react";
import type { SessionHydration } from "~/client/api/session/hydration";
import { authRoutes } from "~/client/base/paths";
import { AuthSessionStore } from "~/client/base/session";
import { reportError } from "~/client/platform/report-error";
import { RoutePendingSkeleton } from "~/client/ui/route-pending-skeleton";
import { loginSearchSchema } from "./search";

interface ProtectedBoundaryProps {
  sessionHydration: SessionHydration;
  children: ReactNode;
}

/**
 * Shows a screen outside the signed-in layout to a signed-in user only. Others sign in first and come back, unless
 * they have left.
 */
export function ProtectedBoundary({ sessionHydration, children }: ProtectedBoundaryProps) {
  const { status } = useProtectedSessionBoundary(sessionHydration);
  return status === "authenticated" ? children : <RoutePendingSkeleton />;
}

type BoundaryStatus = "hydrating" | "redirecting-to-login" | "authenticated";

function useProtectedSessionBoundary(hydration: SessionHydration): { status: BoundaryStatus } {
  const isReady = useHydrationReady(hydration);
  const isSignedIn = AuthSessionStore((state) => state.token !== null);
  const address = useLocation({ select: ({ href }) => href });
  const navigate = useNavigate();
  const isRedirected = useRef(false);

  useEffect(() => {
    if (!isReady) return;
    if (isSignedIn) {
      isRedirected.current = false;
      return;
    }
    // The way to the sign-in page changes the address, which must not begin another redirect.
    if (isRedirected.current || address.startsWith(authRoutes.login)) return;
    isRedirected.current = true;
    const hasLeft = AuthSessionStore.getState().accountId === null;
    const { redirect } = loginSearchSchema.parse({ redirect: hasLeft ? undefined : address });
    navigate({ to: authRoutes.login, search: { redirect }, replace: true }).catch(reportError);
  }, [isReady, isSignedIn, address, navigate]);

  if (!isReady) return { status: "hydrating" };
  return { status: isSignedIn ? "authenticated" : "redirecting-to-login" };
}

/** Whether the page's start is over, well or badly. */
function useHydrationReady({ ready }: SessionHydration): boolean {
  const [isReady, setReady] = useState(false);
  useEffect(() => {
    let isMounted = true;
    const settle = () => {
      if (isMounted) setReady(true);
    };
    ready.then(settle, settle);
    return () => {
      isMounted = false;
    };
  }, [ready]);
  return isReady;
}
