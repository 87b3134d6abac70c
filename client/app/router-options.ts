import { RoutePendingSkeleton } from "~/client/ui/route-pending-skeleton";
import { RouteErrorPage } from "./error-page";
import { parseSearch, stringifySearch } from "./search-params";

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
} as const;
