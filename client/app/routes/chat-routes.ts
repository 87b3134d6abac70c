import { createRoute } from "@tanstack/react-router";
import { z } from "zod";
import { PlainScreen } from "../plain-screen";
import { AppRoute } from "./app-route";

export const ChatRoute = createRoute({
  getParentRoute: () => AppRoute,
  path: "/chat",
  // Another value begins another draft.
  validateSearch: z.object({ draft: z.unknown().optional() }),
  component: PlainScreen,
});
