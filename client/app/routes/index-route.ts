/*
 * Sends / onward and never shows a screen: it waits until the session has been restored, since the
 * token decides between the signed-in home and the login page.
 */
import { createRoute, redirect } from "@tanstack/react-router";
import { authRoutes } from "~/client/base/paths";
import { AuthSessionStore } from "~/client/base/session";
import { homeRoute } from "~/client/features/auth/landing";
import { RootRoute } from "./root-route";

export const IndexRoute = createRoute({
  getParentRoute: () => RootRoute,
  path: "/",
  beforeLoad: async ({ context }) => {
    await context.sessionHydration.ready;
    const isSignedIn = AuthSessionStore.getState().token !== null;
    throw redirect({ to: isSignedIn ? homeRoute() : authRoutes.login });
  },
});
