/*
 * Shows the messenger inside the signed-in frame and fetches six sets of texts with it, among them
 * those of the chat and voice, before the screen is first drawn.
 */
import { createRoute } from "@tanstack/react-router";
import { screenPaths } from "~/client/base/paths";
import { messengerSearchSchema } from "~/client/features/messenger/messenger-params";
import { AppRoute } from "./app-route";
import { lazyScreen } from "./lazy-screen";

export const AppMessengerRoute = createRoute({
  getParentRoute: () => AppRoute,
  path: screenPaths.messenger,
  validateSearch: messengerSearchSchema,
  component: lazyScreen(
    ["messenger", "chat", "voice", "followUps", "offLimits", "circle"],
    async () => (await import("~/client/features/messenger/messenger-screen")).MessengerScreen,
  ),
});
