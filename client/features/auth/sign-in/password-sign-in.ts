/*
 * Signs in with an address and a password, over the transport that the platform uses. The result
 * is either an installed session or the context for the second step; failed requests reject and
 * are left to the caller.
 */
import { authLogin, authWebLogin } from "~/client/api/auth";
import { awaitSignOut } from "~/client/api/session/sign-out";
import { installSignIn } from "~/client/api/session/tokens";
import { sessionTransport } from "~/client/platform/bridge";
import { type MfaSignInContext, mfaChallengeFrom, SIGNED_IN } from "./second-step";

export type SignInOutcome = typeof SIGNED_IN | { status: "two-factor"; signIn: MfaSignInContext };

interface Credentials {
  email: string;
  password: string;
}

export async function signInWithPassword(
  credentials: Credentials,
  remember: boolean,
): Promise<SignInOutcome> {
  // Leaving an account starts its sign-out without waiting for it, so one may still be under way
  // here.
  await awaitSignOut();
  // The cookie request carries the remember choice itself. Otherwise the choice stays on this side
  // and is applied when the session is installed.
  const answer =
    sessionTransport() === "cookie"
      ? await authWebLogin({ ...credentials, remember })
      : await authLogin(credentials);

  const signIn = mfaChallengeFrom(answer, { method: "password", remember });
  if (signIn) return { status: "two-factor", signIn };
  await installSignIn(answer, { method: "password", remember });
  return SIGNED_IN;
}
