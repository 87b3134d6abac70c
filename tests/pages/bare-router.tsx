/*
 * Switches between two screens by links, with a router that holds nothing else. The links stay in
 * place, and the outlet below them changes with the address.
 */
import {
  createRootRoute,
  createRoute,
  createRouter,
  Link,
  Outlet,
  RouterProvider,
} from "@tanstack/react-router";
import { createRoot } from "react-dom/client";

/* The least that an app with two screens can be. */

const RootRoute = createRootRoute({
  component: () => (
    <>
      <Link to="/mail">Mail</Link> <Link to="/calendar">Calendar</Link>
      <Outlet />
    </>
  ),
  // An address that is neither /mail nor /calendar shows this heading.
  notFoundComponent: () => <h1>Start</h1>,
});
const screens = [
  createRoute({ getParentRoute: () => RootRoute, path: "/mail", component: () => <h1>Mail</h1> }),
  createRoute({ getParentRoute: () => RootRoute, path: "/calendar", component: () => <h1>Calendar</h1> }),
];
const router = createRouter({ routeTree: RootRoute.addChildren(screens) });

createRoot(document.body.appendChild(document.createElement("div"))).render(
  <RouterProvider router={router} />,
);
