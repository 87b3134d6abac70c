/*
 * Opens, renews and ends sessions for both transports. A login with the right password goes to
 * continueSignIn, which either answers with a session at once or stores a challenge that verify
 * later redeems with a second factor. The two share one map of challenges, so signInRoutes must be
 * given the same pair that other first steps use. Refreshing and signing out lean on
 * world.sessions, which decides whether a token still counts.
 */
import { randomBytes } from "node:crypto";
import { type Context, Hono } from "hono";
import { z } from "zod";
import { type Account, normalizeEmail } from "~/service/account/accounts";
import { isPassword } from "~/service/account/password-hash";
import { Refusal } from "~/service/core/refusal";
import { expectNoBody, readBody, readOptionalBody } from "~/service/core/request";
import type { World } from "~/service/world";
import { checkSecondFactor } from "./owner-proof";
import {
  answerNewSession,
  answerTokens,
  clearSessionCookie,
  cookieToken,
  signOutEverywhere,
} from "./session-answer";
import { type SignIn, type Transport, transports } from "./sessions";
import { bearerToken, type ServiceEnv } from "./signed-in";

/**
 * Counted from the first step; at exactly 300,000 ms the challenge is already refused, because
 * verify compares with <=.
 */
const challengeMs = 5 * 60 * 1000;

const credentials = { email: z.string().min(1), password: z.string().min(1) };
/**
 * The strict objects refuse unknown keys, so a desktop login that sends "remember" fails, and the
 * handler's default of true applies to it. A browser has to say which it wants.
 */
const loginBodies: Record<Transport, z.ZodType<{ email: string; password: string; remember?: boolean }>> = {
  body: z.strictObject(credentials),
  cookie: z.strictObject({ ...credentials, remember: z.boolean() }),
};
const secondStepBody = z.strictObject({ challenge: z.string().min(1), code: z.string().min(1) });
const refreshBody = z.strictObject({ refresh_token: z.string().min(1) });
const logoutBody = z.strictObject({ scope: z.enum(["everywhere", "this_browser"]) });

/**
 * Leaves out mfa because the second step settles it: continueSignIn sets false where the account
 * has no second factor, verify sets true.
 */
type FirstStep = Omit<SignIn, "mfa">;
export type ContinueSignIn = (c: Context, account: Account, step: FirstStep) => Promise<Response>;

/**
 * What follows a first step that went well: a session, or the question for a second factor. The challenges
 * are shared with the routes that answer them.
 */
export function createSecondStep(world: World) {
  // Keyed by the challenge itself and held in memory, so a sign-in halfway through has to begin
  // again after a restart.
  const challenges = new Map<string, FirstStep & { accountId: string; validUntil: number }>();

  const continueSignIn: ContinueSignIn = async (c, account, step) => {
    if (!account.twoFactor) return answerNewSession(c, world, account, { ...step, mfa: false });
    const challenge = randomBytes(32).toString("base64url");
    const validUntil = world.clock.now() + challengeMs;
    challenges.set(challenge, { ...step, accountId: account.id, validUntil });
    return c.json({ outcome: "mfa_required", challenge });
  };

  async function verify(c: Context, transport: Transport) {
    const { challenge, code } = await readBody(c, secondStepBody);
    const step = challenges.get(challenge);
    const account = step && world.accounts.get(step.accountId);
    // An unknown or expired challenge, one from the other transport, and an account whose
    // two-factor sign-in was turned off meanwhile get the same answer, which doesn't tell them
    // apart.
    if (!account?.twoFactor || step?.transport !== transport || step.validUntil <= world.clock.now()) {
      throw new Refusal(401, { code: "mfa_challenge_invalid" });
    }
    checkSecondFactor(world, account, code);
    // Stands after the check: if that throws, the challenge stays and can be tried with another
    // code until it expires.
    challenges.delete(challenge);
    // Picked field by field, so that accountId and validUntil of the stored step don't slip into
    // the new session.
    return answerNewSession(c, world, account, {
      transport,
      method: step.method,
      remember: step.remember,
      mfa: true,
    });
  }

  return { continueSignIn, verify };
}

export function signInRoutes(world: World, { continueSignIn, verify }: ReturnType<typeof createSecondStep>) {
  const routes = new Hono<ServiceEnv>();

  for (const { transport, prefix } of transports) {
    routes.post(`${prefix}/login`, async (c) => {
      const { email, password, remember = true } = await readBody(c, loginBodies[transport]);
      // The limiter and the lookup share this form, so spellings that normalize to one address
      // also share one count of wrong passwords.
      const address = normalizeEmail(email);
      world.limiter.check("wrongPassword", address);
      const account = world.accounts.findByEmail(address);
      // An address without an account is counted and answered just like a wrong password, so the
      // response doesn't reveal which addresses are registered.
      if (!account || !isPassword(account, password)) {
        world.limiter.count("wrongPassword", address);
        throw new Refusal(401, { code: "invalid_credentials" });
      }
      world.limiter.forget("wrongPassword", address);
      // Asked only after the password proved right, so a ban isn't shown to somebody who merely
      // knows the address.
      world.bans.expectWelcome(address);
      return continueSignIn(c, account, { transport, method: "password", remember });
    });

    routes.post(`${prefix}/mfa/verify`, (c) => verify(c, transport));
  }

  // The renewal has to come first, since only its session names the account. If the account is
  // gone by then, the caller gets no tokens although the renewal has taken place.
  async function answerRefresh(c: Context, refreshToken: string, transport: Transport) {
    const renewed = await world.sessions.refresh(refreshToken, transport);
    const account = world.accounts.get(renewed.session.accountId);
    if (!account) throw new Refusal(401, { code: "session_invalid" });
    return answerTokens(c, account, renewed);
  }

  routes.post("/refresh", async (c) => {
    const { refresh_token } = await readBody(c, refreshBody);
    return answerRefresh(c, refresh_token, "body");
  });

  // A token in the body moves a session that the page once kept itself into the cookie.
  routes.post("/web/refresh", async (c) => {
    // A token in the body wins over the cookie. Passing "cookie" on makes sessions.refresh rewrite
    // the session's transport, which completes the move.
    const token = (await readOptionalBody(c, refreshBody))?.refresh_token ?? cookieToken(c);
    if (!token) throw new Refusal(401, { code: "web_session_required" });
    return answerRefresh(c, token, "cookie");
  });

  routes.post("/logout", async (c) => {
    await expectNoBody(c);
    const token = bearerToken(c);
    if (!token) throw new Refusal(401, { code: "unauthorized" });
    signOutEverywhere(world, (await world.sessions.authenticate(token)).accountId);
    return c.body(null, 204);
  });

  // The cookie alone is enough, since the access token may have expired; the two may also belong to
  // different accounts, when another tab has signed in meanwhile.
  routes.post("/web/logout", async (c) => {
    const { scope } = (await readOptionalBody(c, logoutBody)) ?? { scope: "everywhere" };
    // A missing or expired access token must not stop the sign-out: the empty string fails
    // verification, and the catch turns any refusal into undefined.
    const ofBearer = await world.sessions.authenticate(bearerToken(c) ?? "").catch(() => undefined);
    for (const session of [world.sessions.ofRefreshToken(cookieToken(c) ?? ""), ofBearer]) {
      if (session && scope === "everywhere") signOutEverywhere(world, session.accountId);
      // Both tokens were resolved before the loop, and often to the same session; ending it a
      // second time does nothing, since end acts only on a session that is still open.
      if (session) world.sessions.end(session);
    }
    clearSessionCookie(c);
    return c.body(null, 204);
  });

  return routes;
}
