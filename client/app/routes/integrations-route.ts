import { createRoute } from "@tanstack/react-router";
import { integrationsSearchSchema } from "~/client/features/connections/integrations-params";
import { screenPaths } from "~/client/shared/circle/screens";
import { AppRoute } from "./app-route";
import { lazyScreen } from "./lazy-screen";

export const AppIntegrationsRoute = createRoute({
  getParentRoute: () => AppRoute,
  path: screenPaths.integrations,
  validateSearch: integrationsSearchSchema,
  component: lazyScreen(
    ["integrations"],
    async () => (await import("~/client/features/connections/integrations-screen")).IntegrationsScreen,
  ),
});
