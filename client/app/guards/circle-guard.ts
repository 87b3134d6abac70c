/*
 * Runs before a circle's screen opens and has two outcomes: it returns and the screen opens, or it
 * throws a redirect and the router goes elsewhere. The verdict rests on the circles in the query
 * cache.
 */
import { redirect } from "@tanstack/react-router";
import { CircleAccessEndedStore } from "~/client/base/connectivity";
import { screenPaths } from "~/client/base/paths";
import { queryClient } from "~/client/base/query-cache";
import { resolveCircleAccess } from "~/client/shared/circle/access";
import { circlesQueryOptions } from "~/client/shared/circle/circles-api";
import { circleRouteRedirect } from "~/client/shared/circle/screens";
import { sayScreenIsClosed } from "../circle-notices";

interface CircleEntry {
  membershipId: string | undefined;
  pathname: string;
  /** The settings open over whatever screen there is. */
  isForSettings: boolean;
  preload: boolean;
}

/** Opens a screen in a circle only to those whom its owner let in, and as far as they did. */
export async function requireCircleAccess({
  membershipId,
  pathname,
  isForSettings,
  preload,
}: CircleEntry): Promise<void> {
  if (membershipId === undefined) return;
  // Waits for the circles only if the cache has none yet. A fetch that fails rejects the guard
  // too.
  const access = resolveCircleAccess(membershipId, await queryClient.ensureQueryData(circlesQueryOptions()));
  if (access.kind === "circle" && !access.known) {
    // With `preload` set, the user hasn't gone anywhere yet, so nothing is reported.
    if (!preload) CircleAccessEndedStore.getState().reportAccessEnded(membershipId);
    throw redirect({ to: screenPaths.chat, search: { circle: undefined }, replace: true });
  }
  const home = circleRouteRedirect(access, pathname);
  if (home === null) return;
  if (!preload && !isForSettings) sayScreenIsClosed();
  throw redirect({
    to: home,
    // Search values not named here are dropped with the closed screen.
    search: ({ settings, proactivity }) => ({ settings, proactivity, circle: membershipId }),
    replace: true,
  });
}
