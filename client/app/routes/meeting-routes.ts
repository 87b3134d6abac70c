import { createRoute, redirect } from "@tanstack/react-router";
import { screenPaths } from "~/client/shared/circle/screens";
import { AppRoute } from "./app-route";

/** Meetings have no screens yet: whoever follows a link to one arrives in the chat. */
const toChat = () => {
  throw redirect({ to: screenPaths.chat, replace: true });
};
const getParentRoute = () => AppRoute;

export const meetingRoutes = [
  createRoute({ getParentRoute, path: "/meetings", beforeLoad: toChat }),
  createRoute({ getParentRoute, path: "/meetings/$meetingId", beforeLoad: toChat }),
] as const;
