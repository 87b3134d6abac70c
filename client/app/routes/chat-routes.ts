import { createRoute } from "@tanstack/react-router";
import { z } from "zod";
import { AppRoute } from "./app-route";
import { lazyScreen } from "./lazy-screen";

export const ChatRoute = createRoute({
  getParentRoute: () => AppRoute,
  path: "/chat",
  // Another value begins another draft.
  validateSearch: z.object({ draft: z.unknown().optional() }),
  component: lazyScreen(["auth", "settings"], async () => (await import("../home-page")).HomePage),
});
