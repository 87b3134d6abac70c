/*
 * Forms the top of the route tree: every other route hangs below it, and its beforeLoad runs ahead
 * of theirs. It first settles whether the path fits the current host, then waits for the session,
 * and supplies the document's head, shell and error page.
 */
import type { QueryClient } from "@tanstack/react-query";
import { createRootRouteWithContext, redirect } from "@tanstack/react-router";
import type { SessionHydration } from "~/client/api/session/hydration";
import { appHostKind, appModeRedirect } from "~/client/base/host";
import { FramedErrorPage } from "../error-page";
import { RootRouteComponent } from "../root-component";
import { RootDocument } from "../root-document";

/**
 * What the creator of the router must supply; guards further down read sessionHydration from it.
 */
export interface RouterContext {
  queryClient: QueryClient;
  sessionHydration: SessionHydration;
}

export const RootRoute = createRootRouteWithContext<RouterContext>()({
  beforeLoad: async ({ context, location }) => {
    // Checked before the wait, since the host and path alone decide it and a redirect needn't be
    // held up by the session.
    const target = appModeRedirect(appHostKind(), location.pathname);
    if (target) throw redirect({ to: target, replace: true });
    // The router finishes this before it starts a child's beforeLoad, so guards below find the
    // session restored.
    await context.sessionHydration.ready;
  },
  head: () => ({
    meta: [
      { charSet: "utf-8" },
      { name: "viewport", content: "width=device-width, initial-scale=1" },
      { name: "referrer", content: "no-referrer" },
      { title: "ORVIK" },
    ],
    links: [
      { rel: "icon", href: "/favicon-32.png", type: "image/png", sizes: "32x32" },
      { rel: "icon", href: "/favicon-16.png", type: "image/png", sizes: "16x16" },
      { rel: "apple-touch-icon", href: "/apple-touch-icon.png", sizes: "180x180" },
      {
        rel: "preload",
        href: "/fonts/golos-text-latin.woff2",
        as: "font",
        type: "font/woff2",
        crossOrigin: "anonymous",
      },
    ],
  }),
  shellComponent: RootDocument,
  component: RootRouteComponent,
  errorComponent: FramedErrorPage,
});
