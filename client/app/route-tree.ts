import { adminRoutes } from "./routes/admin-routes";
import { AppRoute } from "./routes/app-route";
import { authBranch } from "./routes/auth-routes";
import { AppCalendarRoute } from "./routes/calendar-route";
import { CaptureRoute } from "./routes/capture-routes";
import { chatBranch } from "./routes/chat-routes";
import { circleBranch } from "./routes/circle-routes";
import { feedRoutes } from "./routes/feed-routes";
import { IndexRoute } from "./routes/index-route";
import { AppIntegrationsRoute } from "./routes/integrations-route";
import { AppMailRoute } from "./routes/mail-route";
import { meetingRoutes } from "./routes/meeting-routes";
import { AppMemoryRoute } from "./routes/memory-route";
import { AppMessengerRoute } from "./routes/messenger-route";
import { MiniAppRoute } from "./routes/mini-app-routes";
import { NotFoundRoute } from "./routes/not-found-route";
import { AppRecapRoute } from "./routes/recap-route";
import { RootRoute } from "./routes/root-route";
import { settingsRoutes } from "./routes/settings-routes";
import { AppStorageRoute } from "./routes/storage-route";

/** One line a feature: its finished branch, below the signed-in app where it needs a session. */
export const routeTree = RootRoute.addChildren([
  IndexRoute,
  AppRoute.addChildren([
    chatBranch,
    ...feedRoutes,
    AppCalendarRoute,
    AppMailRoute,
    AppRecapRoute,
    AppMemoryRoute,
    AppMessengerRoute,
    AppStorageRoute,
    ...meetingRoutes,
    AppIntegrationsRoute,
    ...settingsRoutes,
    ...adminRoutes,
  ]),
  authBranch,
  CaptureRoute,
  circleBranch,
  MiniAppRoute,
  NotFoundRoute,
]);
