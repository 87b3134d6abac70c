/*
 * Shows the recap inside the signed-in frame, reading its address by the recap's schema and
 * loading the settings' texts together with its own.
 */
import { createRoute } from "@tanstack/react-router";
import { RECAP_PATH } from "~/client/base/paths";
import { recapSearchSchema } from "~/client/features/recap/recap-search";
import { AppRoute } from "./app-route";
import { lazyScreen } from "./lazy-screen";

export const AppRecapRoute = createRoute({
  getParentRoute: () => AppRoute,
  path: RECAP_PATH,
  validateSearch: recapSearchSchema,
  component: lazyScreen(
    ["recap", "settings"],
    async () => (await import("~/client/features/recap/recap-screen")).RecapScreen,
  ),
});
