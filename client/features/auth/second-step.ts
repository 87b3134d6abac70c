import { z } from "zod";
import { authMfaVerify, authWebMfaVerify } from "~/client/api/auth";
import { acceptTokenResponse, installCookieTokenResponse } from "~/client/api/session/tokens";
import { type AuthMethod, AuthSessionStore } from "~/client/stores/session";
import { MFA_CHALLENGE_MAX_LENGTH } from "./two-factor";

/** A sign-in whose first step went well and that now waits for a code. */
export interface MfaSignInContext {
  transport: "cookie" | "body";
  method: AuthMethod;
  /** Whether this device keeps the session. */
  remember: boolean;
  challenge: string;
}

/** The outcome of a sign-in that needs no second step. */
export const SIGNED_IN = { status: "signed-in" } as const;

const challengeSchema = z.object({
  outcome: z.literal("mfa_required"),
  challenge: z.string().min(1).max(MFA_CHALLENGE_MAX_LENGTH),
});

/** The second step that the answer of a sign-in asks for, or null when it signed the user in. */
export function mfaChallengeFrom(
  answer: unknown,
  context: Omit<MfaSignInContext, "challenge">,
): MfaSignInContext | null {
  const asked = challengeSchema.safeParse(answer);
  return asked.success ? { ...context, challenge: asked.data.challenge } : null;
}

export async function submitMfaSignIn(signIn: MfaSignInContext, code: string): Promise<void> {
  const { transport, method, remember, challenge } = signIn;
  if (transport === "cookie") {
    installCookieTokenResponse(await authWebMfaVerify({ challenge, code }), method);
    return;
  }
  const answer = await authMfaVerify({ challenge, code });
  // Both changes in one task, so that the credential is written once.
  AuthSessionStore.getState().setPersistSession(remember);
  acceptTokenResponse(answer, method);
}
