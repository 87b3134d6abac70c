import type { Context } from "hono";
import { deleteCookie, getCookie, setCookie } from "hono/cookie";
import { createMiddleware } from "hono/factory";
import { type Account, profileOf } from "~/service/account/accounts";
import { addressOf } from "~/service/core/address";
import { clientHeader } from "~/service/core/protocol";
import { Refusal } from "~/service/core/refusal";
import type { World } from "~/service/world";
import { type Session, type SignIn, sessionSeconds, type Tokens } from "./sessions";

const sessionCookie = "orvik_session";
const cookieScope = { path: "/v1/auth/web", httpOnly: true, sameSite: "Strict" } as const;

/** Opens a session and answers with its tokens. */
export async function answerNewSession(
  c: Context,
  world: World,
  account: Account,
  signIn: SignIn,
  more: Record<string, unknown> = {},
): Promise<Response> {
  const address = addressOf(c);
  if (address) account.addresses.add(address);
  if (account.isStaff) world.audit.note(account, { action: "auth.sign_in", detail: { mfa: signIn.mfa } });
  return answerTokens(c, account, await world.sessions.open(account, signIn), more);
}

/** Signs an account out wherever it is. Only the browser of a session that is about to be replaced is still notified. */
export function signOutEverywhere(world: World, accountId: string, staying?: Session) {
  world.sessions.endAll(accountId);
  world.pushSubscriptions.endAllBut(staying?.device, accountId);
}

/** In the cookie transport the refresh token never appears in the body. */
export function answerTokens(
  c: Context,
  account: Account,
  { session, accessToken, refreshToken }: Tokens & { session: Session },
  more: Record<string, unknown> = {},
): Response {
  if (session.transport === "body") {
    return c.json({ access_token: accessToken, refresh_token: refreshToken, ...more });
  }
  setCookie(c, sessionCookie, refreshToken, {
    ...cookieScope,
    secure: new URL(c.req.url).protocol === "https:",
    ...(session.remember ? { maxAge: sessionSeconds } : {}),
  });
  return c.json({ access_token: accessToken, account: profileOf(account), ...more });
}

export function cookieToken(c: Context): string | undefined {
  return getCookie(c, sessionCookie);
}

export function clearSessionCookie(c: Context) {
  deleteCookie(c, sessionCookie, cookieScope);
}

/** A page of another site can send the cookie but not this header. */
export const ownWebClient = createMiddleware(async (c, next) => {
  if (c.req.header(clientHeader.name) !== clientHeader.value) {
    throw new Refusal(403, { code: "web_session_refused" });
  }
  await next();
});
