import { createRoute } from "@tanstack/react-router";
import { screenPaths } from "~/client/base/paths";
import { feedSearchSchema } from "~/client/features/feed/feed-search";
import { AppRoute } from "./app-route";
import { lazyScreen } from "./lazy-screen";

const getParentRoute = () => AppRoute;

/** A task has a page of its own, beside the feed. It keeps the feed's filters for the way back. */
export const feedRoutes = [
  createRoute({
    getParentRoute,
    path: screenPaths.feed,
    validateSearch: feedSearchSchema,
    component: lazyScreen(
      ["feed", "chat", "circle"],
      async () => (await import("~/client/features/feed/feed-screen")).FeedScreen,
    ),
  }),
  createRoute({
    getParentRoute,
    path: screenPaths.task,
    validateSearch: feedSearchSchema,
    component: lazyScreen(
      ["feed", "chat", "circle"],
      async () => (await import("~/client/features/feed/task-screen")).TaskScreen,
    ),
  }),
] as const;
