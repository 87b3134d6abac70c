import { createRoute, redirect } from "@tanstack/react-router";
import { appHomePath, circleChoosePath } from "~/client/features/auth/landing";
import { clearCircleSignIn } from "~/client/features/auth/social-return";
import { leaveAdminHost } from "../guards/host-guard";
import { requireSignedIn } from "../guards/session-guards";
import { RootRoute } from "./root-route";

/** Where a sign-in to a circle goes on. Until circles can be chosen, it leads to the user's own space. */
export const CircleChooseRoute = createRoute({
  getParentRoute: () => RootRoute,
  path: circleChoosePath,
  beforeLoad: async ({ context, location, preload }) => {
    leaveAdminHost(location);
    await requireSignedIn(location.href, context.sessionHydration);
    if (!preload) clearCircleSignIn();
    throw redirect({ to: appHomePath, replace: true });
  },
});
