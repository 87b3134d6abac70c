import { redirect } from "@tanstack/react-router";
import type { SessionHydration } from "~/client/api/session/hydration";
import { circleChoosePath } from "~/client/features/auth/landing";
import { isCircleSignIn } from "~/client/features/auth/social-return";
import { adminPaths, dashboardPath, isAdminHost } from "~/client/stores/host";
import { redirectToConsentIfDue, requireSignedIn } from "./session-guards";

interface AppRouteEntry {
  context: { sessionHydration: SessionHydration };
  location: { href: string; pathname: string };
  /** The route is only being loaded ahead, while the pointer rests on a link. */
  preload: boolean;
}

/** Guards every screen of the signed-in app. */
export async function appRouteGuard({ context, location, preload }: AppRouteEntry): Promise<void> {
  const { sessionHydration } = context;
  await requireSignedIn(location.href, sessionHydration);
  if (isAdminHost()) {
    if (!adminPaths.some((path) => isWithin(location.pathname, path))) throw redirect({ to: dashboardPath });
    return;
  }
  await redirectToConsentIfDue(sessionHydration);
  if (!preload && isCircleSignIn()) throw redirect({ to: circleChoosePath, replace: true });
}

const isWithin = (pathname: string, path: string) => `${pathname}/`.startsWith(`${path}/`);
