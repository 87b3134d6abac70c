import type { HttpBindings } from "@hono/node-server";
import type { Context } from "hono";
import { createMiddleware } from "hono/factory";
import type { Account } from "~/service/account/accounts";
import { adminPath, expectStaff } from "~/service/admin/staff";
import { checkCircleRight, type Grants } from "~/service/circles/rights";
import { circleHeader } from "~/service/core/protocol";
import { Refusal } from "~/service/core/refusal";
import { checkMiniAppRight } from "~/service/mini-app/rights";
import type { World } from "~/service/world";
import type { Session } from "./sessions";

/** What a route finds in its context. The bindings are there only behind Node's own server. */
export type ServiceEnv = { Bindings: Partial<HttpBindings> };

export type SignedInEnv = ServiceEnv & {
  Variables: {
    session: Session;
    /** Who asks. */
    user: Account;
    /** Whose data is meant: the user's own, or that of the circle's owner. */
    account: Account;
    /** How far the owner lets the user go; null in the user's own space. */
    grants: Grants | null;
  };
};

/** These and all below them are about the account itself, also before its address is confirmed. */
const accountPaths = ["/v1/auth", "/v1/me"];

/** Here a refusal says in words of its own that the address has to be confirmed. */
const unconfirmedPaths = [...accountPaths, "/v1/circle/invites"];

/** These are about the user's own account as well, whatever circle is open. */
const ownPaths = [...accountPaths, adminPath, "/v1/push", "/v1/telegram-bot", "/v1/circle", "/v1/circles"];

const isWithin = (paths: string[], path: string) => paths.some((one) => `${path}/`.startsWith(`${one}/`));

/** Lets only requests with a valid access token pass, and works out who asks and whose data is meant. */
export function signedIn(world: World) {
  return createMiddleware<SignedInEnv>(async (c, next) => {
    const { method, path } = c.req;
    const token = bearerToken(c);
    if (!token) throw new Refusal(401, { code: "unauthorized" });
    const session = await world.sessions.authenticate(token);
    const membership = isWithin(ownPaths, path) ? undefined : c.req.header(circleHeader);
    const { ownerId, grants } =
      membership === undefined
        ? { ownerId: session.accountId, grants: null }
        : world.circles.enter(session.accountId, membership);
    const user = world.accounts.get(session.accountId);
    const account = world.accounts.get(ownerId);
    if (!user || !account) throw new Refusal(401, { code: "session_invalid" });

    if (session.method === "telegram") checkMiniAppRight(method, path);
    if (!isWithin(unconfirmedPaths, path)) expectVerified(user);
    if (isWithin([adminPath], path)) expectStaff(user, session);
    if (grants) checkCircleRight(grants, method, path);

    c.set("session", session);
    c.set("user", user);
    c.set("account", account);
    c.set("grants", grants);
    await next();
  });
}

/** Everything beyond the account itself waits until its address is confirmed. */
export function expectVerified(user: Account, code = "email_not_verified") {
  if (!user.emailVerified) throw new Refusal(403, { code });
}

export function bearerToken(c: Context): string | undefined {
  return /^Bearer (\S+)$/.exec(c.req.header("Authorization") ?? "")?.[1];
}
