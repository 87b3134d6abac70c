/*
 * Completes a provider's sign-in after the browser comes back: it reads the fragment and the
 * values kept in the tab, trades code and nonce for an answer, and then enters the app or hands
 * out the context for a second step. The reading happens in the state initializer during the first
 * render, and the effect afterwards clears the tab and starts the exchange. A refusal found while
 * reading is the first state already, and the exchange is then skipped.
 */
import { useNavigate } from "@tanstack/react-router";
import { useEffect, useRef, useState } from "react";
import { authWebSocialExchange } from "~/client/api/auth";
import { clearCapturedOAuthCallback, takeAuthReturnFragment } from "~/client/api/session/start-address";
import { installSignIn } from "~/client/api/session/tokens";
import { homeRoute } from "../landing";
import {
  clearSocialCircleInvite,
  clearSocialReturnNonce,
  clearSocialReturnRedirect,
  hasSocialCircleInvite,
  isInviteErrorReason,
  type OAuthReturn,
  parseOAuthCallback,
  readSocialReturnNonce,
  readSocialReturnRedirect,
} from "../social-return";
import type { SignInOutcome } from "./password-sign-in";
import { type MfaSignInContext, mfaChallengeFrom, SIGNED_IN } from "./second-step";

type ReturnReason = NonNullable<Extract<OAuthReturn, { status: "error" }>["reason"]>;
export type SocialReturnFailure = ReturnReason | "circle_invite_address" | "error";

type SocialReturnState =
  { status: "pending" | SocialReturnFailure } | { status: "two-factor"; signIn: MfaSignInContext };

/** Finishes the sign-in with which a provider sent the user back, once a page load. */
export function useSocialReturn() {
  // The initializer's result is kept for as long as the component is mounted, so enter still knows
  // its target after the effect has cleared it from the tab.
  const [{ result, nonce, target, refusal }] = useState(readSocialReturn);
  const [state, setState] = useState<SocialReturnState>({ status: refusal ?? "pending" });
  const navigate = useNavigate();
  // React's strict mode runs effects twice in development; the ref outlasts the first run, so the
  // code isn't sent a second time.
  const isTaken = useRef(false);
  const enter = () => navigate({ href: target, replace: true });

  async function finish(): Promise<void> {
    // Refusals end here without a state change, because useState started with them.
    if (result.status !== "code" || nonce === null) return;
    const outcome = await exchangeSocialCode(result, nonce);
    if (outcome.status === "two-factor") setState(outcome);
    else await enter();
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: what came back is good for one exchange
  useEffect(() => {
    clearCapturedOAuthCallback();
    clearSocialCircleInvite();
    clearSocialReturnRedirect();
    if (isTaken.current) return;
    isTaken.current = true;
    // The nonce is cleared last, whether the exchange succeeded, failed or never began. A
    // navigation that fails inside finish also lands in the catch and shows as "error".
    finish()
      .catch(() => setState({ status: "error" }))
      .finally(clearSocialReturnNonce);
  }, []);

  // enter is handed out because after a second step it is the caller, not finish, that has to move
  // on to the target.
  return { state, enter };
}

/** Read before the first effect takes the values out of the tab. */
function readSocialReturn() {
  const result = parseOAuthCallback(takeAuthReturnFragment());
  const nonce = readSocialReturnNonce();
  const target = readSocialReturnRedirect() ?? homeRoute();
  // refusalOf looks up the circle mark in the tab, so it too has to run before the effect clears
  // that mark.
  return { result, nonce, target, refusal: refusalOf(result, nonce) };
}

/**
 * Null lets the exchange start. A code without a nonce gives "error", and "invite_invalid" turns
 * into "circle_invite_address" only if the tab carries the circle mark.
 */
function refusalOf(result: OAuthReturn, nonce: string | null): SocialReturnFailure | null {
  if (result.status === "code") return nonce === null ? "error" : null;
  if (isInviteErrorReason(result.reason) && hasSocialCircleInvite()) return "circle_invite_address";
  return result.reason ?? "error";
}

type CodeReturn = Extract<OAuthReturn, { status: "code" }>;

/** Turns the code that a provider sent the user back with into a session. */
async function exchangeSocialCode({ code, provider }: CodeReturn, nonce: string): Promise<SignInOutcome> {
  const answer = await authWebSocialExchange({ code, nonce });
  // A challenge means that there is no session to install yet, so it is looked for before
  // installSignIn.
  const signIn = mfaChallengeFrom(answer, { method: provider, remember: true });
  if (signIn) return { status: "two-factor", signIn };
  await installSignIn(answer, { method: provider });
  return SIGNED_IN;
}
