/*
 * Keeps the addresses of the meeting list and of a single meeting in the route tree while both
 * redirect to the chat, so their screens stay unrendered.
 */
import { createRoute, redirect } from "@tanstack/react-router";
import { screenPaths } from "~/client/base/paths";
import { AppRoute } from "./app-route";
import { lazyScreen } from "./lazy-screen";

/** Meetings aren't open to anybody yet: whoever follows a link to one arrives in the chat. */
const closed = {
  preload: false,
  // Both routes spread this object in, so removing the spread from one opens that page alone.
  // replace keeps Back from landing on the closed address again.
  beforeLoad() {
    throw redirect({ to: screenPaths.chat, replace: true });
  },
};
const getParentRoute = () => AppRoute;

export const meetingRoutes = [
  createRoute({
    getParentRoute,
    path: screenPaths.meetings,
    ...closed,
    component: lazyScreen(
      ["meetings"],
      async () => (await import("~/client/features/meetings/meetings-screen")).MeetingsScreen,
    ),
  }),
  createRoute({
    getParentRoute,
    path: screenPaths.meeting,
    ...closed,
    component: lazyScreen(
      ["meetings"],
      async () => (await import("~/client/features/meetings/meeting-detail-screen")).MeetingDetailScreen,
    ),
  }),
] as const;
