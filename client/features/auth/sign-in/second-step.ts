import { z } from "zod";
import { authMfaVerify, authWebMfaVerify } from "~/client/api/auth";
import { installSignIn } from "~/client/api/session/tokens";
import type { AuthMethod } from "~/client/base/session";
import { sessionTransport } from "~/client/platform/bridge";

/** A sign-in whose first step went well and that now waits for a code. */
export interface MfaSignInContext {
  method: AuthMethod;
  /** Whether this device keeps the session. */
  remember: boolean;
  challenge: string;
}

/** The outcome of a sign-in that needs no second step. */
export const SIGNED_IN = { status: "signed-in" } as const;

const challengeSchema = z.object({
  outcome: z.literal("mfa_required"),
  challenge: z.string().min(1).max(1024),
});

/** The second step that the answer of a sign-in asks for, or null when it signed the user in. */
export function mfaChallengeFrom(
  answer: unknown,
  context: Omit<MfaSignInContext, "challenge">,
): MfaSignInContext | null {
  const asked = challengeSchema.safeParse(answer);
  return asked.success ? { ...context, challenge: asked.data.challenge } : null;
}

export async function submitMfaSignIn(
  { challenge, method, remember }: MfaSignInContext,
  code: string,
): Promise<void> {
  const verify = sessionTransport() === "cookie" ? authWebMfaVerify : authMfaVerify;
  await installSignIn(await verify({ challenge, code }), { method, remember });
}
