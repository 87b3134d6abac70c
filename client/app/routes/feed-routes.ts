import { createRoute } from "@tanstack/react-router";
import { screenPaths } from "~/client/shared/circle/screens";
import { AppRoute } from "./app-route";
import { lazyScreen } from "./lazy-screen";

export const feedBranch = createRoute({
  getParentRoute: () => AppRoute,
  path: screenPaths.feed,
  component: lazyScreen(
    ["feed", "chat", "circle"],
    async () => (await import("~/client/features/feed/feed-screen")).FeedScreen,
  ),
});
