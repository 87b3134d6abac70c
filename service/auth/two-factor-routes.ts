/*
 * Shows, turns on, turns off and renews the second factor of the signed-in account. Turning it on
 * takes two calls: /mfa/totp hands out a secret that waits in the enrolments map, and the confirm
 * route moves it to the account once a code proves that the authenticator has it. The routes that
 * change the account also want the refresh token, through readStepUpBody. They read account and
 * session from the context, so signedIn must run first.
 */
import { type Context, Hono } from "hono";
import { z } from "zod";
import { hourMs } from "~/service/core/clock";
import { Refusal } from "~/service/core/refusal";
import { expectNoBody } from "~/service/core/request";
import type { World } from "~/service/world";
import { authenticatorAddress, createAuthenticatorSecret } from "./authenticator";
import { checkSecondFactor } from "./owner-proof";
import { answerNewSession, signOutEverywhere } from "./session-answer";
import { transports } from "./sessions";
import type { SignedInEnv } from "./signed-in";
import { readStepUpBody, signInOf } from "./step-up";
import { createRecoveryCodes, recoveryCodeSet, stepOfCode } from "./two-factor";

const enrolmentMs = 10 * 60 * 1000;

const codeBody = z.strictObject({ code: z.string().min(1) });

export function twoFactorRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();
  // Keyed by account, so starting again replaces the secret and codes from the earlier one no
  // longer confirm. Until confirmation the account itself stays unchanged.
  const enrolments = new Map<string, { secret: string; validUntil: number }>();

  // A sign-in counts as old from the full hour on: one at 12:00 is still fresh at 12:59 and old at
  // 13:00.
  const isSignInOld = (c: Context<SignedInEnv>) => c.var.session.signedInAt + hourMs <= world.clock.now();

  routes.get("/mfa", (c) => {
    const { account, session } = c.var;
    // Asks for a new sign-in only while two-factor is off, because enrolment is the step here that
    // needs a recent one.
    return c.json({
      enabled: account.twoFactor !== null,
      recovery_codes_left: account.twoFactor?.recoveryCodes.size ?? 0,
      session_mfa: session.mfa,
      reauth_required: account.twoFactor === null && isSignInOld(c),
    });
  });

  routes.post("/mfa/totp", async (c) => {
    await expectNoBody(c);
    const { account } = c.var;
    if (account.twoFactor) throw new Refusal(409, { code: "mfa_already_enabled" });
    if (!account.emailVerified) throw new Refusal(403, { code: "mfa_email_unverified" });
    if (isSignInOld(c)) throw new Refusal(403, { code: "mfa_reauth_required" });
    // Taken after the refusals above, so a request that can't enrol anyway doesn't use up the
    // allowance.
    world.limiter.take("mfaEnrolment", account.id);
    const secret = createAuthenticatorSecret();
    enrolments.set(account.id, { secret, validUntil: world.clock.now() + enrolmentMs });
    return c.json({ secret, otpauth_uri: authenticatorAddress(secret, account.email) });
  });

  // Turning two-factor sign-in on or off ends every session and opens a new one for whoever did it.
  for (const { transport, prefix } of transports) {
    routes.post(`${prefix}/mfa/totp/confirm`, async (c) => {
      const { code } = await readStepUpBody(c, world, transport, codeBody);
      const { account, session } = c.var;
      if (account.twoFactor) throw new Refusal(409, { code: "mfa_already_enabled" });
      const enrolment = enrolments.get(account.id);
      if (!enrolment || enrolment.validUntil <= world.clock.now()) {
        throw new Refusal(410, { code: "mfa_enrolment_expired" });
      }
      const step = stepOfCode(enrolment.secret, code, world.clock.now());
      const refusal = new Refusal(422, { code: "mfa_code_invalid" });
      // What follows relies on guard to throw the refusal when no step matched; the compiler can't
      // see that, hence the fallback to 0 below.
      world.limiter.guard("wrongMfaCode", account.id, () => step !== null, refusal);
      const codes = createRecoveryCodes();
      // Storing the matched step spends the confirming code as well. If the clock is at step 100
      // and the phone, running ahead, showed the code of 101, takeSecondFactor next accepts 102.
      account.twoFactor = {
        secret: enrolment.secret,
        lastStep: step ?? 0,
        recoveryCodes: recoveryCodeSet(codes),
      };
      enrolments.delete(account.id);
      signOutEverywhere(world, account.id, session);
      // The session object stays readable after its session has ended. Its device goes along, so
      // the new session counts as the same browser or application.
      const signIn = { ...signInOf(session), mfa: true };
      return answerNewSession(c, world, account, signIn, { recovery_codes: codes });
    });

    routes.post(`${prefix}/mfa/disable`, async (c) => {
      const { code } = await readStepUpBody(c, world, transport, codeBody);
      const { account, session } = c.var;
      checkSecondFactor(world, account, code);
      // Secret and recovery codes go together, so the code has to be checked before this.
      account.twoFactor = null;
      signOutEverywhere(world, account.id, session);
      return answerNewSession(c, world, account, { ...signInOf(session), mfa: false });
    });

    routes.post(`${prefix}/mfa/recovery-codes`, async (c) => {
      const { code } = await readStepUpBody(c, world, transport, codeBody);
      const { account } = c.var;
      checkSecondFactor(world, account, code);
      const codes = createRecoveryCodes();
      // Replaces the whole set, so codes left over from the earlier one stop working. The sessions
      // stay open here, since the second factor itself remains.
      if (account.twoFactor) account.twoFactor.recoveryCodes = recoveryCodeSet(codes);
      return c.json({ recovery_codes: codes });
    });
  }

  return routes;
}
