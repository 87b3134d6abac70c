import { adminRoutes } from "./routes/admin-routes";
import { AppRoute } from "./routes/app-route";
import { authBranch } from "./routes/auth-routes";
import { calendarRoute } from "./routes/calendar-route";
import { CaptureRoute } from "./routes/capture-routes";
import { chatBranch } from "./routes/chat-routes";
import { circleBranch } from "./routes/circle-routes";
import { feedRoutes } from "./routes/feed-routes";
import { IndexRoute } from "./routes/index-route";
import { integrationsRoute } from "./routes/integrations-route";
import { mailRoute } from "./routes/mail-route";
import { meetingRoutes } from "./routes/meeting-routes";
import { memoryRoute } from "./routes/memory-route";
import { messengerRoute } from "./routes/messenger-route";
import { MiniAppRoute } from "./routes/mini-app-routes";
import { NotFoundRoute } from "./routes/not-found-route";
import { recapRoute } from "./routes/recap-route";
import { RootRoute } from "./routes/root-route";
import { settingsRoutes } from "./routes/settings-routes";
import { storageRoute } from "./routes/storage-route";

/** One line a feature: its finished branch, below the signed-in app where it needs a session. */
export const routeTree = RootRoute.addChildren([
  IndexRoute,
  AppRoute.addChildren([
    chatBranch,
    ...feedRoutes,
    calendarRoute,
    mailRoute,
    recapRoute,
    memoryRoute,
    messengerRoute,
    storageRoute,
    ...meetingRoutes,
    integrationsRoute,
    ...settingsRoutes,
    ...adminRoutes,
  ]),
  authBranch,
  CaptureRoute,
  circleBranch,
  MiniAppRoute,
  NotFoundRoute,
]);
