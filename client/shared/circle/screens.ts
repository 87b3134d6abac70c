import { pathWithin } from "~/client/base/host";
import { type CircleAccess, type CircleScreen, screenAllows } from "./access";

/** Where each screen of the navigation lives. */
export const screenPaths = {
  chat: "/chat",
  feed: "/feed",
  mail: "/mail",
  messenger: "/messenger",
  storage: "/storage",
  calendar: "/calendar",
  memory: "/memory",
  integrations: "/integrations",
} as const satisfies Partial<Record<CircleScreen, string>>;

/** In the order in which a member's first screen is looked for. Nothing else opens in a circle. */
const CIRCLE_HOME_ORDER = ["feed", "chat", "mail", "messenger", "calendar", "memory"] as const;
const CIRCLE_FALLBACK_HOME = screenPaths.feed;
/** The user's own settings open in every circle. */
const alwaysOpenPath = "/settings";

const isAllowedPath = (access: CircleAccess, path: string): boolean =>
  CIRCLE_HOME_ORDER.some((screen) => pathWithin(path, screenPaths[screen]) && screenAllows(access, screen));

/** The screen on which a member arrives. */
export function firstAllowedCirclePath(access: CircleAccess): string {
  const home = CIRCLE_HOME_ORDER.find((screen) => screenAllows(access, screen));
  return home ? screenPaths[home] : CIRCLE_FALLBACK_HOME;
}

/** Where a member goes instead of a screen that the circle keeps closed; null where they may stay. */
export function circleRouteRedirect(access: CircleAccess, path: string): string | null {
  if (access.kind === "own" || pathWithin(path, alwaysOpenPath)) return null;
  if (isAllowedPath(access, path)) return null;
  const home = firstAllowedCirclePath(access);
  return path === home ? null : home;
}
