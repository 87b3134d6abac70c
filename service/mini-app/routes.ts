/*
 * Signs a Telegram user in to the mini app. The launch data of the request yield a user id, which
 * has to lead to exactly one account, and a session is opened for that account. The checks on user
 * and account come before the opening, so a sign-in that they refuse leaves no session behind.
 */
import { Hono } from "hono";
import { z } from "zod";
import { profileOf } from "~/service/account/accounts";
import { accessTokenSeconds } from "~/service/auth/sessions";
import type { ServiceEnv } from "~/service/auth/signed-in";
import { Refusal } from "~/service/core/refusal";
import { readBody } from "~/service/core/request";
import type { World } from "~/service/world";
import { readLaunchData } from "./launch-data";
import { telegramIdOf, telegramUsers } from "./telegram-users";

const signInBody = z.strictObject({ init_data: z.string().min(1) });

/** Trades what Telegram signed for a short session. The same data renews it, until they are too old. */
export function miniAppSignInRoutes(world: World) {
  return new Hono<ServiceEnv>().post("/v1/auth/telegram/webapp", async (c) => {
    const { init_data } = await readBody(c, signInBody);
    const userId = readLaunchData(init_data, world.clock.now(), world.sessions.state.key);
    // Counted per Telegram user, so it has to wait until the launch data have given the id.
    world.limiter.take("miniAppSignIn", String(userId));
    const account = accountOf(world, userId);
    const { accessToken } = await world.sessions.open(account, {
      transport: "body",
      method: "telegram",
      remember: false,
      mfa: false,
    });
    return c.json({
      access_token: accessToken,
      expires_in: accessTokenSeconds,
      account: profileOf(account),
    });
  });
}

function accountOf(world: World, userId: number) {
  const user = telegramUsers.find(({ person }) => telegramIdOf(person) === userId);
  if (user?.isBlocked) throw new Refusal(403, { code: "account_blocked" });
  // Ids without an account drop out first: of two linked ids with one account gone, the other
  // still signs in.
  const [account, other] = (user?.accounts ?? []).flatMap(({ id }) => world.accounts.get(id) ?? []);
  if (other) throw new Refusal(409, { code: "telegram_link_ambiguous" });
  if (!account) throw new Refusal(403, { code: "telegram_not_linked" });
  world.bans.expectWelcome(account.email);
  return account;
}
