/*
 * Keeps the values that a provider's sign-in needs across the trip away from the page, and parses
 * the fragment that comes back. Each value has its own key and its own clear function, so the
 * nonce can outlast the redirect while the exchange runs. parseOAuthCallback touches no storage:
 * it gives either a code with its provider or an error with an optional reason.
 */
import { SocialProvider } from "~/client/api/value-sets";
import {
  isSafeRedirect,
  readSessionValue,
  removeSessionValue,
  writeSessionValue,
} from "~/client/base/session-values";

/* What a sign-in leaves in the tab while the user is away at a provider, and what comes back with them. */

const nonceKey = "orvik.social-return-nonce";
const redirectKey = "orvik.social-return-redirect";
const circleInviteKey = "orvik.social-circle-invite";
const circleSignInKey = "orvik.circle-sign-in";

const SOCIAL_CIRCLE_INVITE_MARK = "1";
const circleSignInMark = "circle";

/** Proves on return that this tab began the sign-in. Without session storage the sign-in can't begin. */
export function createSocialReturnNonce(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(32));
  const base64 = btoa(String.fromCharCode(...bytes));
  // Makes the Base64 text fit for an address. 32 bytes give 44 characters, the last of them one
  // "=", so the nonce is 43 characters long.
  const nonce = base64.replaceAll("+", "-").replaceAll("/", "_").replace(/=+$/, "");
  // Written directly, so that an exception from the storage reaches the caller and no nonce is
  // returned that couldn't be read back.
  sessionStorage.setItem(nonceKey, nonce);
  return nonce;
}

export const readSocialReturnNonce = () => readSessionValue(nonceKey);
export const clearSocialReturnNonce = () => removeSessionValue(nonceKey);

export function storeSocialReturnRedirect(path?: string): void {
  // A missing or refused path also removes the stored one; otherwise the target of an earlier,
  // abandoned sign-in would apply to this one.
  if (isSafeRedirect(path)) writeSessionValue(redirectKey, path);
  else removeSessionValue(redirectKey);
}

export function readSocialReturnRedirect(): string | null {
  const path = readSessionValue(redirectKey);
  // Checked again because the storage can change after the write. On null, useSocialReturn falls
  // back to homeRoute().
  return isSafeRedirect(path) ? path : null;
}

export const clearSocialReturnRedirect = () => removeSessionValue(redirectKey);

export const markSocialCircleInvite = () => writeSessionValue(circleInviteKey, SOCIAL_CIRCLE_INVITE_MARK);
export const hasSocialCircleInvite = () => readSessionValue(circleInviteKey) === SOCIAL_CIRCLE_INVITE_MARK;
export const clearSocialCircleInvite = () => removeSessionValue(circleInviteKey);

/** The sign-in goes on into a circle, which the user then chooses. */
export const markCircleSignIn = () => writeSessionValue(circleSignInKey, circleSignInMark);
export const isCircleSignIn = () => readSessionValue(circleSignInKey) === circleSignInMark;
export const clearCircleSignIn = () => removeSessionValue(circleSignInKey);

const oauthCodeMaxLength = 1024;
const returnReasons = ["invite_required", "invite_invalid", "mfa_required"] as const;
const INVITE_ERROR_REASONS = ["invite_required", "invite_invalid"];

export type OAuthReturn =
  | { status: "code"; code: string; provider: (typeof SocialProvider.options)[number] }
  | { status: "error"; reason?: (typeof returnReasons)[number] };

/** Reads the fragment with which a provider's sign-in comes back. */
export function parseOAuthCallback(fragment: string): OAuthReturn {
  // URLSearchParams doesn't strip a leading "#"; left in place, it would become part of the first
  // parameter's name.
  const parameters = new URLSearchParams(fragment.replace(/^#/, ""));
  const error = parameters.get("error");
  // An error outweighs a code in the same fragment. "error=mfa_required" keeps its reason, while a
  // value outside returnReasons gives a plain error without one.
  if (error !== null) {
    const reason = returnReasons.find((known) => known === error);
    return { status: "error", ...(reason && { reason }) };
  }
  const code = parameters.get("code") ?? "";
  const provider = SocialProvider.safeParse(parameters.get("provider"));
  // A code of exactly 1024 characters still passes; an empty or longer one counts as an error.
  const isCode = code !== "" && code.length <= oauthCodeMaxLength;
  return isCode && provider.success ? { status: "code", code, provider: provider.data } : { status: "error" };
}

/**
 * Accepts any string, so the sign-up form can test API error codes with it. "mfa_required" gives
 * false although it is a return reason.
 */
export const isInviteErrorReason = (reason: string | undefined) =>
  reason !== undefined && INVITE_ERROR_REASONS.includes(reason);
