import { getRouteApi, Outlet } from "@tanstack/react-router";
import { ProtectedBoundary } from "~/client/features/auth/protected-boundary";
import { UpdatedTermsPrompt } from "~/client/features/auth/updated-terms-prompt";
import { SettingsHost } from "~/client/features/settings/settings-host";
import { ActiveCircleContext, useActiveCircleId } from "~/client/shared/circle/active-circle";
import { AppFrame } from "./app-frame";
import { useCircleAccessEndedNotice, useCircleRouteWatch, useFrameCircleAccess } from "./circle-watchers";

const route = getRouteApi("/_app");

/** Everything that a signed-in user sees around a screen. */
export function AppLayout() {
  const { sessionHydration } = route.useRouteContext();
  return (
    <ProtectedBoundary sessionHydration={sessionHydration}>
      <Layout />
    </ProtectedBoundary>
  );
}

function Layout() {
  const membershipId = useActiveCircleId();
  const access = useFrameCircleAccess();
  useCircleAccessEndedNotice();
  useCircleRouteWatch(access);
  return (
    <ActiveCircleContext value={access}>
      <AppFrame key={membershipId ?? "own"}>
        <Outlet />
      </AppFrame>
      <SettingsHost />
      <UpdatedTermsPrompt />
    </ActiveCircleContext>
  );
}
