/*
 * Wraps a signed-in user's screen in the session boundary, then in the access of the active
 * circle, which both the frame and the companions read.
 */
import { getRouteApi, Outlet } from "@tanstack/react-router";
import { ProtectedBoundary } from "~/client/features/auth/protected-boundary";
import { ActiveCircleContext, useActiveCircleId } from "~/client/shared/circle/active-circle";
import { AppFrame } from "./app-frame";
import { useFrameCircleAccess } from "./circle-watchers";
import { Companions } from "./companions";

const route = getRouteApi("/_app");

/** Everything that a signed-in user sees around a screen. */
export function AppLayout() {
  const sessionHydration = route.useRouteContext({ select: (context) => context.sessionHydration });
  return (
    <ProtectedBoundary sessionHydration={sessionHydration}>
      <Layout />
    </ProtectedBoundary>
  );
}

function Layout() {
  // As the frame's key, a changed membership mounts the frame and its screen anew, while the
  // companions stay mounted.
  const membershipId = useActiveCircleId();
  return (
    <ActiveCircleContext value={useFrameCircleAccess()}>
      <AppFrame key={membershipId ?? "own"}>
        <Outlet />
      </AppFrame>
      <Companions />
    </ActiveCircleContext>
  );
}
