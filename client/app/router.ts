import { createHashHistory, createRouter } from "@tanstack/react-router";
import { bootSession, noSession } from "~/client/api/session/hydration";
import { startSessionWriter } from "~/client/api/session/writer";
import { isTelegramHost } from "~/client/base/host";
import { queryClient } from "~/client/base/query-cache";
import { isQuickCaptureWindow } from "~/client/platform/capture-window";
import { letBackCloseLayers } from "./back-closes-layers";
import { watchCircleSearch } from "./circle-search";
import { prepareFirstScreen } from "./first-screen";
import { routeTree } from "./route-tree";
import { routerOptions } from "./router-options";
import type { RouterContext } from "./routes/root-route";

/** Pages of the desktop's own protocol keep their route in the fragment. */
const isWebPage = () => /^https?:$/.test(location.protocol);

function startSession(): RouterContext["sessionHydration"] {
  if (isQuickCaptureWindow()) {
    document.documentElement.toggleAttribute("data-capture-window", true);
    return noSession;
  }
  startSessionWriter();
  return isTelegramHost() ? noSession : bootSession();
}

let isOtherScreen = false;

/** Another screen begins at its top, unless the user comes back to it. One that stays keeps its place. */
const screenToBegin = () => (isOtherScreen ? document.querySelector("[data-slot=content-shell]") : null);

/** Builds the page's one router; building it starts the session's restore. */
export function createAppRouter() {
  const firstTexts = prepareFirstScreen();
  const router = createRouter({
    ...routerOptions,
    routeTree,
    context: { queryClient, sessionHydration: startSession() },
    history: isWebPage() ? undefined : createHashHistory(),
    hydrate: () => firstTexts,
    scrollToTopSelectors: [screenToBegin],
  });
  router.subscribe("onBeforeLoad", ({ pathChanged }) => {
    isOtherScreen = pathChanged;
  });
  watchCircleSearch(router, queryClient);
  letBackCloseLayers(router.history);
  return router;
}

declare module "@tanstack/react-router" {
  interface Register {
    router: ReturnType<typeof createAppRouter>;
  }
}
