import { createRoute, redirect } from "@tanstack/react-router";
import {
  miniAppBasePath,
  miniAppChatPath,
  miniAppHomePath,
  miniAppTaskPath,
  miniAppTasksPath,
  miniAppTodayPath,
} from "~/client/stores/host";
import { lazyScreen } from "./lazy-screen";
import { RootRoute } from "./root-route";

/**
 * The types of the route tree know this route alone: with its pages among them, links that stay on their page lose the
 * type of what they change in the address.
 */
export const MiniAppRoute = createRoute({
  getParentRoute: () => RootRoute,
  id: "/_mini-app",
  component: lazyScreen(["miniApp"], async () =>
    (await import("~/client/features/mini-app/mini-app")).openMiniApp(),
  ),
});

const getParentRoute = () => MiniAppRoute;

const MiniAppIndexRoute = createRoute({
  getParentRoute,
  path: miniAppBasePath,
  beforeLoad: () => {
    throw redirect({ to: miniAppHomePath, replace: true });
  },
});

/* The tabs' own screens are still to come: each has its address already, so that links lead there. */
const component = lazyScreen(
  ["miniApp"],
  async () => (await import("../plain-mini-app-screen")).PlainMiniAppScreen,
);

MiniAppRoute.addChildren([
  MiniAppIndexRoute,
  createRoute({ getParentRoute, path: miniAppHomePath, component }),
  createRoute({ getParentRoute, path: miniAppTodayPath, component }),
  createRoute({ getParentRoute, path: miniAppTasksPath, component }),
  createRoute({ getParentRoute, path: miniAppTaskPath, component }),
  createRoute({ getParentRoute, path: miniAppChatPath, component }),
]);
