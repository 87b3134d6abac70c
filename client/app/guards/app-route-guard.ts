/*
 * Runs the checks that come before a screen of the signed-in app, from the host through sign-in
 * and consent to the access to the circle. Their order matters: a redirect is thrown and ends the
 * run, so later checks can rely on the earlier ones having passed.
 */
import { redirect } from "@tanstack/react-router";
import type { SessionHydration } from "~/client/api/session/hydration";
import { isAdminHost } from "~/client/base/host";
import { adminPaths, circleChoosePath, circleJoinPath, dashboardPath, pathWithin } from "~/client/base/paths";
import { queryClient } from "~/client/base/query-cache";
import { AuthSessionStore } from "~/client/base/session";
import { isCircleSignIn } from "~/client/features/auth/social-return";
import { isCircleInviteAfterSignIn } from "~/client/features/circles/stored-invite";
import { postponeConnections } from "~/client/features/onboarding/session-marks";
import { circlesQueryOptions } from "~/client/shared/circle/circles-api";
import { requireCircleAccess } from "./circle-guard";
import { leaveForAdminHost } from "./host-guard";
import { redirectToConsentIfDue, requireSignedIn } from "./session-guards";

interface AppRouteEntry {
  context: { sessionHydration: SessionHydration };
  location: { href: string; pathname: string };
  search: { circle?: string; onboard?: string; settings?: string };
  /** The route is only being loaded ahead, while the pointer rests on a link. */
  preload: boolean;
}

/** Guards every screen of the signed-in app. */
export async function appRouteGuard({ context, location, search, preload }: AppRouteEntry): Promise<void> {
  const { sessionHydration } = context;
  leaveForAdminHost(location.pathname);
  // A change of space has emptied both: the profile and the circles are asked for side by side.
  if (search.circle && AuthSessionStore.getState().token)
    void queryClient.prefetchQuery(circlesQueryOptions());
  await requireSignedIn(location.href, sessionHydration);
  // The admin host admits only its own paths and ends here, so consent and circles aren't checked
  // on it.
  if (isAdminHost()) {
    if (!adminPaths.some((path) => pathWithin(location.pathname, path)))
      throw redirect({ to: dashboardPath });
    return;
  }
  await redirectToConsentIfDue(sessionHydration);
  // Skipped while preloading, so that resting on a link neither redirects to a circle page nor
  // postpones the connections.
  const circlePath = preload ? null : circlePathAfterSignIn();
  if (circlePath) {
    if (search.onboard) postponeConnections();
    throw redirect({ to: circlePath, replace: true });
  }
  // An empty settings parameter counts too, since only undefined means that it is absent.
  await requireCircleAccess({
    membershipId: search.circle,
    pathname: location.pathname,
    isForSettings: search.settings !== undefined,
    preload,
  });
}

/**
 * A stored invite wins over a circle sign-in when both apply; null lets the guard go on.
 */
function circlePathAfterSignIn() {
  if (isCircleInviteAfterSignIn()) return circleJoinPath;
  return isCircleSignIn() ? circleChoosePath : null;
}
