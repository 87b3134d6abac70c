import { pathWithin, screenPaths } from "~/client/base/paths";
import { type CircleAccess, screenAllows } from "./access";

/** In the order in which a member's first screen is looked for. Nothing else opens in a circle. */
const CIRCLE_HOME_ORDER = ["feed", "chat", "mail", "messenger", "calendar", "memory"] as const;
const CIRCLE_FALLBACK_HOME = screenPaths.feed;

const isAllowedPath = (access: CircleAccess, path: string): boolean =>
  CIRCLE_HOME_ORDER.some((screen) => pathWithin(path, screenPaths[screen]) && screenAllows(access, screen));

/** The screen on which a member arrives. */
export function firstAllowedCirclePath(access: CircleAccess): string {
  const home = CIRCLE_HOME_ORDER.find((screen) => screenAllows(access, screen));
  return home ? screenPaths[home] : CIRCLE_FALLBACK_HOME;
}

/** Where a member goes instead of a screen that the circle keeps closed; null where they may stay. */
export function circleRouteRedirect(access: CircleAccess, path: string): string | null {
  // The user's own settings open in every circle.
  if (access.kind === "own" || pathWithin(path, screenPaths.settings)) return null;
  if (isAllowedPath(access, path)) return null;
  const home = firstAllowedCirclePath(access);
  return path === home ? null : home;
}
