/*
 * Shows the memory screen under AppRoute, so the app's guard has passed before this address is
 * opened, and loads the circle's texts along with its own.
 */
import { createRoute } from "@tanstack/react-router";
import { screenPaths } from "~/client/base/paths";
import { memorySearchSchema } from "~/client/features/memory/memory-params";
import { AppRoute } from "./app-route";
import { lazyScreen } from "./lazy-screen";

export const AppMemoryRoute = createRoute({
  getParentRoute: () => AppRoute,
  path: screenPaths.memory,
  validateSearch: memorySearchSchema,
  component: lazyScreen(
    ["memory", "circle"],
    async () => (await import("~/client/features/memory/memory-screen")).MemoryScreen,
  ),
});
