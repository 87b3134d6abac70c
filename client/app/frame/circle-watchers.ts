import { useLocation, useNavigate } from "@tanstack/react-router";
import { useEffect, useEffectEvent, useMemo } from "react";
import { getActiveCircleId } from "~/client/api/circle-header";
import { CircleAccessEndedStore } from "~/client/base/connectivity";
import { refreshQueries } from "~/client/base/query-cache";
import { type CircleAccess, resolveCircleAccess } from "~/client/shared/circle/access";
import {
  useActiveCircle,
  useActiveCircleId,
  useCircleNavigation,
} from "~/client/shared/circle/active-circle";
import { useCircles } from "~/client/shared/circle/circles-api";
import { circleRouteRedirect } from "~/client/shared/circle/screens";
import { sayAccessEnded, sayScreenIsClosed } from "../circle-notices";

/** What the open space allows. */
export function useFrameCircleAccess(): CircleAccess {
  const membershipId = useActiveCircleId();
  const { data: memberships } = useCircles();
  // The same value as long as nothing changed: a refusal to send holds for the access in which it was made.
  return useMemo(() => resolveCircleAccess(membershipId, memberships), [membershipId, memberships]);
}

/** Takes the user home when their membership ends while they are inside, and says so. */
export function useCircleAccessEndedNotice(): void {
  const { returnToOwnSpace } = useCircleNavigation();
  const leave = useEffectEvent((membershipId: string) => {
    if (membershipId !== getActiveCircleId()) return;
    sayAccessEnded(membershipId);
    void returnToOwnSpace({ replace: true, isUnasked: true });
  });
  useEffect(
    () =>
      CircleAccessEndedStore.subscribe((now, before) => {
        if (now.reports !== before.reports && now.endedMembershipId) leave(now.endedMembershipId);
        // What is left of the levels decides which screens stay open, and of the circles, what stays on the device.
        void refreshQueries("/v1/circles");
      }),
    [],
  );
}

/** Keeps a member on the screens that the circle allows. */
export function useCircleRouteWatch(): void {
  const access = useActiveCircle();
  const navigate = useNavigate();
  const path = useLocation({ select: ({ pathname }) => pathname });
  const membershipId = useActiveCircleId();
  const { isSuccess } = useCircles();
  const isEnded = access.kind === "circle" && !access.known && isSuccess;
  const home = isEnded ? null : circleRouteRedirect(access, path);
  useEffect(() => {
    if (isEnded && membershipId) CircleAccessEndedStore.getState().reportAccessEnded(membershipId);
  }, [isEnded, membershipId]);
  useEffect(() => {
    if (!home || access.kind === "own" || !access.known) return;
    void navigate({ to: home, replace: true });
    sayScreenIsClosed();
  }, [home, access, navigate]);
}
