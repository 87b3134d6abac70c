/*
 * Shows the integrations screen inside the signed-in frame, with its own search schema on top of
 * the settings, onboarding and circle values that AppRoute reads for every child.
 */
import { createRoute } from "@tanstack/react-router";
import { screenPaths } from "~/client/base/paths";
import { integrationsSearchSchema } from "~/client/features/connections/integrations-params";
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
