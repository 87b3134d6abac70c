import { CircleAccessEndedStore } from "~/client/base/connectivity";
import { noteSignIn } from "~/client/base/session";
import { resolveApiAddress } from "./transport";

const circleHeader = "X-Orvik-Circle";
export const circleMembershipIdPattern = /^cm_[0-9a-f]{1,64}$/;

/** These and everything below them are about the user's own account, whatever circle is open. */
const circleHeaderExemptPaths = [
  "/v1/admin",
  "/v1/auth",
  "/v1/me",
  "/v1/push",
  "/v1/telegram-bot",
  "/v1/circle",
  "/v1/circles",
  "/v1/calendar/copies",
  "/v1/calendar/feed",
];

type ActiveCircleProvider = () => string | null;

const noCircle: ActiveCircleProvider = () => null;
let activeCircleProvider = noCircle;

export const getActiveCircleId = (): string | null => activeCircleProvider();

/** Installs the function that tells which circle is open; the answer takes it away again. */
export function setActiveCircleProvider(provider: ActiveCircleProvider): () => void {
  activeCircleProvider = provider;
  return () => {
    if (activeCircleProvider === provider) activeCircleProvider = noCircle;
  };
}

/** The space of a request: "own" stays with the user while a circle is open, a membership names one circle. */
export type CircleScope = "own" | { membershipId: string };

/** The space in which the user acts now. Taken once, it travels with every later request of an operation. */
export function currentCircleScope(): CircleScope {
  const membershipId = getActiveCircleId();
  return membershipId === null ? "own" : { membershipId };
}

/**
 * Notes who acts in which space. The answer tells later whether what the page holds of a path is still theirs. The
 * user's own account stays theirs in every circle.
 */
export function noteSpace(scope: CircleScope): (path: string) => boolean {
  const isSameSignIn = noteSignIn();
  return (path) => isSameSignIn() && resolveCircleHeader(path, { scope }) === resolveCircleHeader(path);
}

/** The circle in which a request acts, or null for the user's own space. */
export function resolveCircleHeader(
  path: string,
  { isPublic = false, scope }: { isPublic?: boolean; scope?: CircleScope } = {},
): string | null {
  const { pathname } = resolveApiAddress(path);
  const isExempt = circleHeaderExemptPaths.some((exempt) => `${pathname}/`.startsWith(`${exempt}/`));
  if (isPublic || scope === "own" || isExempt || !pathname.startsWith("/v1/")) return null;
  return scope ? scope.membershipId : getActiveCircleId();
}

export function applyCircleHeader(headers: Headers, circleId: string | null): void {
  if (circleId === null) headers.delete(circleHeader);
  else headers.set(circleHeader, circleId);
}

/** Notes what a 403 says about the circle that it was asked for. */
export function reportCircleRefusal(circleId: string | null, code: string): void {
  if (circleId === null) return;
  const { reportAccessEnded, reportNotAllowed } = CircleAccessEndedStore.getState();
  if (code === "circle_access_ended") reportAccessEnded(circleId);
  if (code === "circle_not_allowed") reportNotAllowed();
}
