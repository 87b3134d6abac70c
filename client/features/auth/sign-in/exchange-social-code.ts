/*
 * Finishes a sign-in through a provider. The code and nonce are exchanged for an answer, which
 * either asks for a second step, handed back to the caller, or is installed as the session.
 */
import { authWebSocialExchange } from "~/client/api/auth";
import { signOutLocally } from "~/client/api/session/sign-out";
import { installSignIn } from "~/client/api/session/tokens";
import { AuthSessionStore } from "~/client/stores/session";
import type { OAuthReturn } from "../social-return";
import type { SignInOutcome } from "./password-sign-in";
import { mfaChallengeFrom, SIGNED_IN } from "./second-step";

type CodeReturn = Extract<OAuthReturn, { status: "code" }>;

/** Turns the code that a provider sent the user back with into a session. */
export async function exchangeSocialCode(
  { code, provider }: CodeReturn,
  nonce: string,
): Promise<SignInOutcome> {
  // An existing session ends before the exchange, so it is gone even if the exchange then fails.
  if (AuthSessionStore.getState().token !== null) signOutLocally({ keepsLanguage: true });
  const answer = await authWebSocialExchange({ code, nonce });
  // Checked before anything is installed, because an answer that asks for a code is not yet a
  // session.
  const signIn = mfaChallengeFrom(answer, { method: provider, remember: true });
  if (signIn) return { status: "two-factor", signIn };
  installSignIn(answer, { method: provider });
  return SIGNED_IN;
}
