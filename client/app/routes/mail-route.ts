/*
 * Shows the mail screen inside the signed-in frame; it waits for four sets of texts, because a set
 * left out here wouldn't be loaded with it.
 */
import { createRoute } from "@tanstack/react-router";
import { screenPaths } from "~/client/base/paths";
import { mailSearchSchema } from "~/client/features/mail/mail-params";
import { AppRoute } from "./app-route";
import { lazyScreen } from "./lazy-screen";

export const AppMailRoute = createRoute({
  getParentRoute: () => AppRoute,
  path: screenPaths.mail,
  validateSearch: mailSearchSchema,
  component: lazyScreen(
    ["mail", "circle", "offLimits", "followUps"],
    async () => (await import("~/client/features/mail/mail-screen")).MailScreen,
  ),
});
