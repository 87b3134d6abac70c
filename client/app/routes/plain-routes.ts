import { createRoute } from "@tanstack/react-router";
import { z } from "zod";
import { screenPaths } from "~/client/shared/circle/screens";
import { PlainScreen } from "../plain-screen";
import { AppRoute } from "./app-route";

/* Screens that are still to come: each has its address already, so that links and search lead there. */

const text = z.string().optional().catch(undefined);
const getParentRoute = () => AppRoute;

export const plainRoutes = [
  createRoute({ getParentRoute, path: screenPaths.feed, component: PlainScreen }),
  createRoute({
    getParentRoute,
    path: screenPaths.mail,
    validateSearch: z.object({ id: text, tab: text, q: text }),
    component: PlainScreen,
  }),
  createRoute({
    getParentRoute,
    path: screenPaths.messenger,
    validateSearch: z.object({ chat: text }),
    component: PlainScreen,
  }),
  createRoute({ getParentRoute, path: screenPaths.storage, component: PlainScreen }),
  createRoute({ getParentRoute, path: screenPaths.calendar, component: PlainScreen }),
  createRoute({
    getParentRoute,
    path: screenPaths.memory,
    validateSearch: z.object({ q: text }),
    component: PlainScreen,
  }),
  createRoute({ getParentRoute, path: screenPaths.integrations, component: PlainScreen }),
] as const;
