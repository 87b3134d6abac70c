/*
 * Declares the administration's routes as one list, which the route tree spreads in below the
 * signed-in app. Each screen is imported inside a function, so its code is fetched when it is
 * needed and not with the routes themselves. Usage, scorecard and card feedback also check their
 * search values against a schema before the screen reads them. The list is `as const`, which keeps
 * each route's own type and with it the typed paths and search values of the router.
 */
import { createRoute } from "@tanstack/react-router";
import {
  accountsPath,
  cardFeedbackPath,
  dashboardPath,
  holidaysPath,
  scorecardPath,
  templatorPath,
  usagePath,
} from "~/client/base/paths";
import { cardFeedbackSearchSchema } from "~/client/features/admin/card-feedback-search";
import { scorecardSearchSchema } from "~/client/features/admin/scorecard-search";
import { usageSearchSchema } from "~/client/features/admin/usage-search";
import { AppRoute } from "./app-route";
import { lazyScreen } from "./lazy-screen";

/**
 * A function and not the route itself, because the router asks for the parent later, when the tree
 * is put together. `AppRoute` is thus read only after the modules have loaded, whichever came
 * first.
 */
const getParentRoute = () => AppRoute;

/** The screens of the administration. They open on its own host only. */
export const adminRoutes = [
  createRoute({
    getParentRoute,
    path: dashboardPath,
    component: lazyScreen(
      ["admin"],
      async () => (await import("~/client/features/admin/dashboard-screen")).AdminDashboard,
    ),
  }),
  createRoute({
    getParentRoute,
    path: templatorPath,
    component: lazyScreen(
      ["admin"],
      async () => (await import("~/client/features/admin/templates-screen")).TemplatesScreen,
    ),
  }),
  createRoute({
    getParentRoute,
    path: usagePath,
    validateSearch: usageSearchSchema,
    component: lazyScreen(
      ["admin"],
      async () => (await import("~/client/features/admin/usage-screen")).UsageScreen,
    ),
  }),
  createRoute({
    getParentRoute,
    path: accountsPath,
    component: lazyScreen(
      ["admin"],
      async () => (await import("~/client/features/admin/accounts-screen")).AccountsScreen,
    ),
  }),
  createRoute({
    getParentRoute,
    path: scorecardPath,
    validateSearch: scorecardSearchSchema,
    component: lazyScreen(
      ["admin"],
      async () => (await import("~/client/features/admin/scorecard-screen")).ScorecardScreen,
    ),
  }),
  createRoute({
    getParentRoute,
    path: holidaysPath,
    component: lazyScreen(
      ["admin"],
      async () => (await import("~/client/features/admin/holidays-screen")).HolidaysScreen,
    ),
  }),
  createRoute({
    getParentRoute,
    path: cardFeedbackPath,
    validateSearch: cardFeedbackSearchSchema,
    component: lazyScreen(
      ["admin"],
      async () => (await import("~/client/features/admin/card-feedback-screen")).CardFeedbackScreen,
    ),
  }),
] as const;
