import type { HttpBindings } from "@hono/node-server";
import type { Context } from "hono";
import { createMiddleware } from "hono/factory";
import type { Account } from "~/service/account/accounts";
import { Refusal } from "~/service/core/refusal";
import type { World } from "~/service/world";
import type { Session } from "./sessions";

/** What a route finds in its context. The bindings are there only behind Node's own server. */
export type ServiceEnv = { Bindings: Partial<HttpBindings> };
export type SignedInEnv = ServiceEnv & { Variables: { session: Session; account: Account } };

/** Lets only requests with a valid access token pass, and says whose they are. */
export function signedIn(world: World) {
  return createMiddleware<SignedInEnv>(async (c, next) => {
    const token = bearerToken(c);
    if (!token) throw new Refusal(401, { code: "unauthorized" });
    const session = await world.sessions.authenticate(token);
    const account = world.accounts.get(session.accountId);
    if (!account) throw new Refusal(401, { code: "session_invalid" });
    c.set("session", session);
    c.set("account", account);
    await next();
  });
}

/** Everything beyond the account itself waits until its address is confirmed. */
export const emailVerified = createMiddleware<SignedInEnv>(async (c, next) => {
  if (!c.var.account.emailVerified) throw new Refusal(403, { code: "email_not_verified" });
  await next();
});

export function bearerToken(c: Context): string | undefined {
  return /^Bearer (\S+)$/.exec(c.req.header("Authorization") ?? "")?.[1];
}
