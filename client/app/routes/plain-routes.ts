/*
 * Gives screens that aren't built yet a working address with a shared placeholder. The search is
 * already checked: an unknown category falls back to allIntegrationsCategory, and an unknown
 * connect value is dropped instead of failing the page.
 */
import { createRoute } from "@tanstack/react-router";
import { z } from "zod";
import {
  allIntegrationsCategory,
  integrationCategories,
  integrationProviderIds,
} from "~/client/features/connections/providers";
import { screenPaths } from "~/client/shared/circle/screens";
import { AppRoute } from "./app-route";
import { lazyScreen } from "./lazy-screen";

/* Screens that are still to come: each has its address already, so that links and search lead there. */

const text = z.string().optional().catch(undefined);
const getParentRoute = () => AppRoute;
/**
 * Made once outside the list, so routes added later can share one lazy component.
 */
const component = lazyScreen(["common"], async () => (await import("../plain-screen")).PlainScreen);

export const plainRoutes = [
  createRoute({
    getParentRoute,
    path: screenPaths.integrations,
    validateSearch: z.object({
      category: z.enum(integrationCategories).default(allIntegrationsCategory).catch(allIntegrationsCategory),
      connect: z.enum(integrationProviderIds).optional().catch(undefined),
      mcp: text,
    }),
    component,
  }),
] as const;
