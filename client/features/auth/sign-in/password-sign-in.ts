import { authLogin, authWebLogin } from "~/client/api/auth";
import { awaitSignOut } from "~/client/api/session/sign-out";
import { acceptTokenResponse, installCookieTokenResponse } from "~/client/api/session/tokens";
import { sessionTransport } from "~/client/platform/bridge";
import { AuthSessionStore } from "~/client/stores/session";
import { type MfaSignInContext, mfaChallengeFrom, SIGNED_IN } from "../second-step";

export type SignInOutcome = typeof SIGNED_IN | { status: "two-factor"; signIn: MfaSignInContext };

interface Credentials {
  email: string;
  password: string;
}

export async function signInWithPassword(
  credentials: Credentials,
  remember: boolean,
): Promise<SignInOutcome> {
  await awaitSignOut();
  const transport = sessionTransport();
  const answer =
    transport === "cookie" ? await authWebLogin({ ...credentials, remember }) : await authLogin(credentials);

  const signIn = mfaChallengeFrom(answer, { transport, method: "password", remember });
  if (signIn) return { status: "two-factor", signIn };

  if (transport === "cookie") {
    installCookieTokenResponse(answer, "password");
  } else {
    // Both changes in one task, so that the credential is written once.
    AuthSessionStore.getState().setPersistSession(remember);
    acceptTokenResponse(answer, "password");
  }
  return SIGNED_IN;
}
