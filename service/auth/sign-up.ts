/*
 * Creates accounts and confirms their email addresses. Registering opens a session at once, with
 * the address still unconfirmed, and sends a code; the routes for verifying and resending then act
 * on the account that signedIn has put into the context, so they must be mounted behind it. Both
 * ways of sending a code go through sendVerificationCode.
 */
import { Hono } from "hono";
import { z } from "zod";
import { type Account, languages } from "~/service/account/accounts";
import { hashPassword } from "~/service/account/password-hash";
import { isTimeZone } from "~/service/account/profile";
import { Refusal } from "~/service/core/refusal";
import { expectNoBody, readBody } from "~/service/core/request";
import type { World } from "~/service/world";
import { checkNewPassword } from "./passwords";
import { answerNewSession } from "./session-answer";
import { transports } from "./sessions";
import type { ServiceEnv, SignedInEnv } from "./signed-in";

/**
 * Checks little more than shape: a weak password or terms declined with false pass here, so that
 * the handler can refuse them with codes of their own.
 */
const registerBody = z.strictObject({
  invite_code: z.string().optional(),
  circle_invite: z.string().optional(),
  email: z.email(),
  password: z.string(),
  accepted_terms: z.boolean(),
  language: z.enum(languages),
  timezone: z.string().refine(isTimeZone),
});
const verifyBody = z.strictObject({ code: z.string().regex(/^\d{6}$/) });

export function signUpRoutes(world: World) {
  const routes = new Hono<ServiceEnv>();

  for (const { transport, prefix } of transports) {
    routes.post(`${prefix}/register`, async (c) => {
      const { email, password, ...rest } = await readBody(c, registerBody);
      return world.once(c, "", [email, password], async () => {
        // One allowance under the key "all" is shared by all sign-ups, and it is taken before the
        // checks, so attempts that they refuse use it up too.
        world.limiter.take("signUp", "all");
        if (!rest.accepted_terms) throw new Refusal(422, { code: "terms_not_accepted" });
        // Only checked here and used after the account exists, so a refusal in between, such as
        // for a taken address, doesn't cost the invite.
        world.invites.check(rest, email);
        world.bans.expectWelcome(email);
        if (world.accounts.findByEmail(email)) throw new Refusal(409, { code: "email_already_registered" });
        checkNewPassword(password, email);
        const { language, timezone } = rest;
        const account = world.accounts.create({
          email,
          password: hashPassword(password),
          language,
          timezone,
        });
        world.invites.use(rest, account);
        sendVerificationCode(world, account, new URL(c.req.url).origin);
        return answerNewSession(c, world, account, {
          transport,
          method: "password",
          remember: true,
          mfa: false,
        });
      });
    });
  }

  return routes;
}

export function emailVerificationRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();

  routes.post("/email/verify", async (c) => {
    const { code } = await readBody(c, verifyBody);
    const { account } = c.var;
    // The check returns a function that is called straight away; the flag below is set only if
    // neither of the two throws.
    world.oneTimeCodes.check("verification", account.id, code)();
    // expectVerified reads this flag on each request, so the running session gets further without
    // a new sign-in.
    account.emailVerified = true;
    return c.body(null, 204);
  });

  routes.post("/email/resend", async (c) => {
    await expectNoBody(c);
    world.limiter.take("verificationMail", c.var.account.id);
    sendVerificationCode(world, c.var.account, new URL(c.req.url).origin);
    return c.body(null, 204);
  });

  return routes;
}

/**
 * The origin comes from the request, so the link leads back to the host that was asked. The link
 * carries the same code as the mail, so either way confirms the address.
 */
function sendVerificationCode(world: World, { id, email }: Account, origin: string) {
  const { code, minutes } = world.oneTimeCodes.issue("verification", id);
  world.mailbox.send({
    to: email,
    subject: "Confirm your email",
    text: `Type the code in ORVIK, or open the link. It stays valid for ${minutes} minutes.`,
    code,
    link: `${origin}/auth/verify-email?code=${code}`,
  });
}
