/*
 * Builds the mini app's pages beside the signed-in app, directly under the root, so AppRoute's
 * frame, guard and search values don't apply to them. Loading the parent's component calls
 * openMiniApp, and what that gives is the component drawn around the pages. The task page reuses
 * the feed's own task screen, and shares the feed's search schema with the task list, so filters
 * can travel between the two.
 */
import { createRoute, redirect } from "@tanstack/react-router";
import {
  miniAppBasePath,
  miniAppChatPath,
  miniAppHomePath,
  miniAppTaskPath,
  miniAppTasksPath,
  miniAppTodayPath,
} from "~/client/base/paths";
import { feedSearchSchema } from "~/client/features/feed/feed-search";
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

// The result isn't kept: addChildren also sets the children on MiniAppRoute itself, so they are
// matched at run time while the exported type stays without them. This has to run as the module
// loads, before the router is built from the tree.
MiniAppRoute.addChildren([
  createRoute({
    getParentRoute,
    path: miniAppBasePath,
    // The base address has no page; replace takes it out of the history, so Back doesn't bounce
    // forward to the home tab.
    beforeLoad: () => {
      throw redirect({ to: miniAppHomePath, replace: true });
    },
  }),
  createRoute({
    getParentRoute,
    path: miniAppHomePath,
    component: lazyScreen(
      ["miniApp", "feed"],
      async () => (await import("~/client/features/mini-app/needs-you-tab")).NeedsYouTab,
    ),
  }),
  createRoute({
    getParentRoute,
    path: miniAppTodayPath,
    component: lazyScreen(
      ["miniApp", "calendar"],
      async () => (await import("~/client/features/mini-app/today-tab")).TodayTab,
    ),
  }),
  createRoute({
    getParentRoute,
    path: miniAppTasksPath,
    validateSearch: feedSearchSchema,
    component: lazyScreen(
      ["miniApp", "feed"],
      async () => (await import("~/client/features/mini-app/tasks-tab")).MiniAppTasksTab,
    ),
  }),
  createRoute({
    getParentRoute,
    path: miniAppTaskPath,
    validateSearch: feedSearchSchema,
    component: lazyScreen(
      ["feed", "chat"],
      async () => (await import("~/client/features/feed/task-screen")).TaskScreen,
    ),
  }),
  createRoute({
    getParentRoute,
    path: miniAppChatPath,
    component: lazyScreen(
      ["miniApp", "chat"],
      async () => (await import("~/client/features/mini-app/chat-tab")).TelegramChatTab,
    ),
  }),
]);
