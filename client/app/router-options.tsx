/*
 * Gathers the router's settings and wraps what it renders in the query provider, so that
 * components below can use queries.
 */
import { QueryClientProvider } from "@tanstack/react-query";
import type { ReactNode } from "react";
import { queryClient } from "~/client/base/query-cache";
import { RoutePendingSkeleton } from "~/client/ui/route-pending-skeleton";
import { RouteErrorPage } from "./error-page";
import { parseSearch, stringifySearch } from "./search-params";

/**
 * Passes on the same client that the route guards import, so a screen finds in its cache what a
 * guard has loaded.
 */
function SharedProviders({ children }: { children: ReactNode }) {
  return <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>;
}

/** What the page and the rendered entry document have in common. */
export const routerOptions = {
  defaultPreload: "intent",
  defaultErrorComponent: RouteErrorPage,
  defaultPendingComponent: RoutePendingSkeleton,
  defaultPendingMs: 300,
  defaultPendingMinMs: 0,
  scrollRestoration: true,
  parseSearch,
  stringifySearch,
  Wrap: SharedProviders,
} as const;
