import { createRoute, type SearchMiddleware } from "@tanstack/react-router";
import { z } from "zod";
import { isAdminHost } from "~/client/base/host";
import { onboardingSearchSchema } from "~/client/features/onboarding/onboarding-search";
import { SETTINGS_SECTIONS } from "~/client/shared/settings/sections";
import { circleSearchSchema } from "../circle-search";
import { FramedErrorPage } from "../error-page";
import { appRouteGuard } from "../guards/app-route-guard";
import { lazyScreen } from "./lazy-screen";
import { RootRoute } from "./root-route";

/** What every signed-in screen may carry in its address: the dialogs above it and the circle it shows. */
const appSearchSchema = z.object({
  settings: z.enum(SETTINGS_SECTIONS).optional().catch(undefined),
  proactivity: z.literal(true).optional().catch(undefined),
  ...onboardingSearchSchema.shape,
  ...circleSearchSchema.shape,
});

type AppSearch = z.infer<typeof appSearchSchema>;

/** Navigations stay in the circle unless they say otherwise; the circle always stands last in the address. */
const keepCircle: SearchMiddleware<AppSearch> = ({ search, next }) => {
  const { circle, ...rest } = { circle: search.circle, ...next(search) };
  return circle ? { ...rest, circle } : rest;
};

export const AppRoute = createRoute({
  getParentRoute: () => RootRoute,
  id: "/_app",
  validateSearch: appSearchSchema,
  search: { middlewares: [keepCircle] },
  beforeLoad: appRouteGuard,
  component: lazyScreen(["auth", "circle", "support"], async () =>
    isAdminHost()
      ? (await import("../frame/admin-layout")).AdminLayout
      : (await import("../frame/app-layout")).AppLayout,
  ),
  errorComponent: FramedErrorPage,
});
