import { type CircleAccess, circleAllows } from "~/client/shared/circle/access";
import type { PendingApproval, RunPark } from "../chat-records";

const CIRCLE_APPROVAL_REASON = "circle";

/** Whether only the circle's owner may allow a call. Whoever may see it can decline it. */
export function isOwnersCall(access: CircleAccess, { reason }: PendingApproval, isRefused: boolean): boolean {
  if (access.kind === "own") return false;
  const maySendForOwner = (["mail.send", "messengers.send", "calendar.send"] as const).some((right) =>
    circleAllows(access, right),
  );
  const mayApprove = circleAllows(access, "chat.approveForOwner") && maySendForOwner;
  return isRefused || (reason === CIRCLE_APPROVAL_REASON && !mayApprove);
}

/** Whether a run waits for nobody but the circle's owner. */
export const isOwnersTurn = (access: CircleAccess, { pending, ownerDecides = [] }: RunPark): boolean =>
  pending.every((call) => isOwnersCall(access, call, ownerDecides.includes(call.toolCallId)));
