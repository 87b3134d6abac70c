import { useMutation } from "@tanstack/react-query";
import { useNavigate } from "@tanstack/react-router";
import { useEffect, useEffectEvent } from "react";
import { circleChoosePath } from "~/client/base/paths";
import { AuthSessionStore } from "~/client/base/session";
import { useCircleNavigation } from "~/client/shared/circle/active-circle";
import { circles, isPaused } from "~/client/shared/circle/circles-api";
import { acceptCircleInvite, type CircleInvitePreview } from "../circle-api";
import {
  clearCircleInviteAfterSignIn,
  clearStoredCircleInvite,
  type StoredCircleInvite,
} from "../stored-invite";
import { classifyInviteFailure, isMemberAlready } from "./invite-failure";

/** Joins the circle of an invite and goes there. Whoever had left to sign in joins without another press. */
export function useCircleJoin(
  { token, afterSignIn }: StoredCircleInvite,
  { ownerEmail }: CircleInvitePreview,
) {
  const isSignedIn = AuthSessionStore((session) => session.token !== null);
  const enter = useEntry();
  const { mutate, status, error } = useMutation({
    mutationFn: () => joinCircle(token, ownerEmail),
    onSuccess: clearStoredCircleInvite,
    gcTime: 0,
  });

  function join(): void {
    // Until here the page may have been loaded anew, as it is for another user.
    clearCircleInviteAfterSignIn();
    mutate(undefined, { onSuccess: enter });
  }

  const joinNow = useEffectEvent(join);
  const joinsByItself = isSignedIn && afterSignIn && status === "idle";
  useEffect(() => {
    if (!joinsByItself) return;
    // A screen that React only tries out sends nothing.
    const start = setTimeout(joinNow);
    return () => clearTimeout(start);
  }, [joinsByItself]);

  return {
    isSignedIn,
    join,
    isJoining: joinsByItself || status === "pending",
    hasJoined: status === "success",
    failure: error && classifyInviteFailure(error),
  };
}

function useEntry() {
  const { enterCircle } = useCircleNavigation();
  const navigate = useNavigate();
  return (membershipId: string | null) =>
    membershipId === null
      ? navigate({ to: circleChoosePath, replace: true })
      : enterCircle(membershipId, { replace: true });
}

/** Gives the membership, or null to a member who has to choose it themselves. */
async function joinCircle(token: string, ownerEmail: string): Promise<string | null> {
  try {
    return (await acceptCircleInvite(token)).id;
  } catch (error) {
    if (!isMemberAlready(error)) throw error;
    const memberships = await circles.fetch().catch(() => []);
    const joined = memberships.find(({ owner }) => owner.email === ownerEmail);
    return joined && !isPaused(joined) ? joined.id : null;
  }
}
