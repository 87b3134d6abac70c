import {
  createHashHistory,
  createRootRoute,
  createRoute,
  createRouter,
  Outlet,
  RouterProvider,
} from "@tanstack/react-router";
import { bootSession } from "~/client/api/session/hydration";
import { signOutEverywhere } from "~/client/api/session/sign-out";
import { startSessionWriter } from "~/client/api/session/writer";
import { circleSearchSchema, watchCircleSearch } from "~/client/app/circle-search";
import { queryClient } from "~/client/base/query-cache";
import { MeetingDetailScreen } from "~/client/features/meetings/meeting-detail-screen";
import { MeetingsScreen } from "~/client/features/meetings/meetings-screen";
import * as recorder from "~/client/features/meetings/recorder/recorder";
import { RecorderStore } from "~/client/features/meetings/recorder/recorder-store";
import { showPage } from "../show-page";

/* The meetings before anybody can open them. What no screen offers yet, journeys call by hand. */

const controls = { ...recorder, phase: () => RecorderStore.getState().phase, signOut: signOutEverywhere };
export type MeetingControls = typeof controls;
Object.assign(globalThis, { controls });

const root = createRootRoute({ validateSearch: circleSearchSchema });
const app = createRoute({
  getParentRoute: () => root,
  id: "_app",
  component: () => (
    <main className="flex h-dvh flex-col">
      <Outlet />
    </main>
  ),
});
const screens = [
  createRoute({ getParentRoute: () => app, path: "/meetings", component: MeetingsScreen }),
  createRoute({ getParentRoute: () => app, path: "/meetings/$meetingId", component: MeetingDetailScreen }),
];

const routeTree = root.addChildren([app.addChildren(screens)]);
const router = createRouter({ routeTree, history: createHashHistory() });
watchCircleSearch(router, queryClient);
startSessionWriter();
await bootSession().ready;
await showPage(<RouterProvider router={router} />);
