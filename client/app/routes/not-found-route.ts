import { createRoute } from "@tanstack/react-router";
import { NotFoundPage } from "../not-found-page";
import { RootRoute } from "./root-route";

/** Every address that no other route takes. A route of its own, since the entry document is hydrated under it too. */
export const NotFoundRoute = createRoute({
  getParentRoute: () => RootRoute,
  path: "$",
  component: NotFoundPage,
});
