/*
 * Sets new passwords, either by a mailed reset link or by a change while signed in. A reset token
 * is stored with the password hash that the account had at the time, and comparing that with the
 * present hash tells whether the link still counts, so tokens needn't be removed after use. Both
 * ways run checkNewPassword before storing anything and then end the account's sessions; a change
 * also opens a new session for the caller.
 */
import { randomBytes } from "node:crypto";
import { Hono } from "hono";
import { z } from "zod";
import { type Account, normalizeEmail } from "~/service/account/accounts";
import { hashPassword, isPassword } from "~/service/account/password-hash";
import { Refusal } from "~/service/core/refusal";
import { readBody } from "~/service/core/request";
import type { World } from "~/service/world";
import { checkPassword } from "./owner-proof";
import { answerNewSession, signOutEverywhere } from "./session-answer";
import { transports } from "./sessions";
import type { ServiceEnv, SignedInEnv } from "./signed-in";
import { readStepUpBody, signInOf } from "./step-up";

const resetLinkMs = 30 * 60 * 1000;
const commonPasswords = new Set([
  "password",
  "password1",
  "12345678",
  "123456789",
  "qwertyui",
  "qwerty123",
  "11111111",
]);

const forgotBody = z.strictObject({ email: z.email(), platform: z.enum(["web", "app"]) });
const resetBody = z.strictObject({ token: z.string().min(1).max(512), new_password: z.string() });
const changeBody = z.strictObject({ old_password: z.string(), new_password: z.string() });

/** Refuses a new password that is too short, too long or among the first that anyone would try. */
export function checkNewPassword(password: string, email: string) {
  // Exactly 8 and exactly 256 are both allowed.
  if (password.length < 8 || password.length > 256) {
    throw new Refusal(422, { code: "password_policy_violation" });
  }
  // Compared in lower case, so Password1 is refused just like password1.
  const plain = password.toLowerCase();
  if (commonPasswords.has(plain) || plain === normalizeEmail(email)) {
    throw new Refusal(422, { code: "weak_password" });
  }
}

export function passwordResetRoutes(world: World) {
  const routes = new Hono<ServiceEnv>();
  /** Each is for the password that the account had when it was sent. A newer one makes them all worthless. */
  const resetTokens = new Map<string, Pick<Account, "password"> & { account: Account; validUntil: number }>();

  // The answer is the same whether or not there is such an account.
  routes.post("/password/forgot", async (c) => {
    const { email, platform } = await readBody(c, forgotBody);
    // Taken before the lookup, so unknown addresses count against the limit as well and the limit
    // doesn't show which accounts exist.
    world.limiter.take("resetMail", normalizeEmail(email));
    const account = world.accounts.findByEmail(email);
    if (account) {
      const token = randomBytes(24).toString("base64url");
      const validUntil = world.clock.now() + resetLinkMs;
      resetTokens.set(token, { account, password: account.password, validUntil });
      // The web link carries the token in the fragment, which browsers don't send to the server;
      // the app link has it in the query.
      const link =
        platform === "app"
          ? `orvik://app/auth/reset-password?token=${token}`
          : `${new URL(c.req.url).origin}/auth/reset-password#token=${token}`;
      world.mailbox.send({
        to: account.email,
        subject: "Set a new password",
        text: "Open the link to set a new password for ORVIK. It stays valid for 30 minutes.",
        link,
        code: token,
      });
    }
    return c.body(null, 204);
  });

  routes.post("/password/reset", async (c) => {
    const { token, new_password } = await readBody(c, resetBody);
    const reset = resetTokens.get(token);
    if (!reset) throw new Refusal(400, { code: "reset_token_invalid" });
    // Asked before the expiry, so a link that is both outdated and overtaken by a newer password
    // answers 409, not 410.
    if (reset.password !== reset.account.password) throw new Refusal(409, { code: "reset_token_used" });
    if (reset.validUntil <= world.clock.now()) throw new Refusal(410, { code: "reset_token_expired" });
    checkNewPassword(new_password, reset.account.email);
    if (isPassword(reset.account, new_password)) throw new Refusal(422, { code: "password_reused" });
    // Replacing the stored hash is what spends this token and the others sent for the old
    // password.
    reset.account.password = hashPassword(new_password);
    signOutEverywhere(world, reset.account.id);
    return c.body(null, 204);
  });

  return routes;
}

/** Changing the password ends every other session and gives this one new tokens. */
export function passwordChangeRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();
  for (const { transport, prefix } of transports) {
    routes.post(`${prefix}/password/change`, async (c) => {
      const { old_password, new_password } = await readStepUpBody(c, world, transport, changeBody);
      const { account, session } = c.var;
      checkPassword(world, account, old_password, 422);
      // A plain comparison is enough, because the old password has just been proven.
      if (old_password === new_password) throw new Refusal(422, { code: "same_password" });
      checkNewPassword(new_password, account.email);
      account.password = hashPassword(new_password);
      // This ends the present session too, so it must run before the new one is opened, or that
      // would end as well. Passing the session only keeps its browser's notifications.
      signOutEverywhere(world, account.id, session);
      // What signInOf takes from the old session carries over, except that the method becomes
      // password.
      return answerNewSession(c, world, account, { ...signInOf(session), method: "password" });
    });
  }
  return routes;
}
