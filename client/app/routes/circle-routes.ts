/*
 * Holds the pages for choosing and joining a circle, drawn in the same layout as the sign-in pages
 * but outside the signed-in frame. Choosing demands a session, while joining checks only the host,
 * so an invited visitor without an account can open it.
 */
import { createRoute, redirect } from "@tanstack/react-router";
import { circleChoosePath, circleJoinPath } from "~/client/base/paths";
import { AuthLayout } from "~/client/features/auth/auth-layout";
import { clearCircleSignIn } from "~/client/features/auth/social-return";
import { leaveAdminHost } from "../guards/host-guard";
import { requireSignedIn } from "../guards/session-guards";
import { lazyScreen } from "./lazy-screen";
import { RootRoute } from "./root-route";

/**
 * An id instead of a path adds nothing to the address, so the children spell out their full paths.
 */
const CircleRoute = createRoute({ getParentRoute: () => RootRoute, id: "/_circle", component: AuthLayout });

const CircleIndexRoute = createRoute({
  getParentRoute: () => CircleRoute,
  path: "/circle",
  beforeLoad: () => {
    throw redirect({ to: "/" });
  },
});

const CircleChooseRoute = createRoute({
  getParentRoute: () => CircleRoute,
  path: circleChoosePath,
  beforeLoad: async ({ context, location, preload }) => {
    leaveAdminHost(location);
    await requireSignedIn(location.href, context.sessionHydration);
    // beforeLoad also runs when a link is merely preloaded; clearing then would drop the state
    // before the user has really come here.
    if (!preload) clearCircleSignIn();
  },
  component: lazyScreen(
    ["circle"],
    async () => (await import("~/client/features/circles/circle-picker-screen")).CircleChooseScreen,
  ),
});

const CircleJoinRoute = createRoute({
  getParentRoute: () => CircleRoute,
  path: circleJoinPath,
  beforeLoad: ({ location }) => leaveAdminHost(location),
  component: lazyScreen(
    ["circle"],
    async () => (await import("~/client/features/circles/circle-join-screen")).CircleJoinScreen,
  ),
});

export const circleBranch = CircleRoute.addChildren([CircleIndexRoute, CircleChooseRoute, CircleJoinRoute]);
