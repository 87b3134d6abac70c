import { randomBytes, randomUUID } from "node:crypto";
import { sign, verify } from "hono/jwt";
import type { Account } from "~/service/account/accounts";
import type { Clock } from "~/service/core/clock";
import { Refusal } from "~/service/core/refusal";

/** How the refresh token travels: in JSON bodies (desktop), or as a cookie that the page can't read (browser). */
export type Transport = "body" | "cookie";

/** Many addresses come twice: one for each transport, those of the cookie below /v1/auth/web. */
export const transports = [
  { transport: "body", prefix: "", accountPath: "/v1/me" },
  { transport: "cookie", prefix: "/web", accountPath: "/v1/auth/web/me" },
] as const;

export type SignIn = {
  transport: Transport;
  /** "telegram" is the mini app, whose session may do only some things. */
  method: "password" | "google" | "telegram";
  /** Whether the session outlives the browser. */
  remember: boolean;
  /** Whether a second factor was given. */
  mfa: boolean;
  /** Known where the session takes the place of another. */
  device?: string;
};

export type Session = SignIn & {
  readonly id: string;
  /** Stays the same while sessions take each other's place in one browser or desktop application. */
  readonly device: string;
  readonly accountId: string;
  readonly signedInAt: number;
};

export type Tokens = { accessToken: string; refreshToken: string };

export const accessTokenSeconds = 15 * 60;
export const sessionSeconds = 30 * 24 * 60 * 60;

/** For so long the answer to a renewal may still be on its way, or have gone to a page that was left. */
const renewalMs = 60_000;

/** All that has to be kept for sessions to go on after the service has started anew. */
export type SessionState = ReturnType<typeof createSessionState>;

const createSessionState = () => ({
  key: randomBytes(32).toString("base64url"),
  open: new Map<string, Session>(),
  refreshTokens: new Map<string, { sessionId: string; issuedAt: number; spentAt?: number }>(),
  /** The last renewal of each session. */
  renewals: new Map<string, { at: number; refreshToken: string }>(),
  accessTokens: { issued: 0, expired: 0 },
});

export function createSessions(
  clock: Clock,
  onEnd: (session: Session) => void,
  state: SessionState = createSessionState(),
) {
  const { key, open, refreshTokens, renewals, accessTokens } = state;

  function issueRefreshToken(session: Session): string {
    const refreshToken = randomBytes(32).toString("base64url");
    refreshTokens.set(refreshToken, { sessionId: session.id, issuedAt: clock.now() });
    return refreshToken;
  }

  async function issueAccessToken(session: Session): Promise<string> {
    const now = Math.floor(clock.now() / 1000);
    const claims = { sub: session.accountId, sid: session.id, iat: now, exp: now + accessTokenSeconds };
    accessTokens.issued += 1;
    const jti = String(accessTokens.issued);
    return sign({ ...claims, jti }, key, "HS256");
  }

  const isWithin = (ms: number, since: number) => clock.now() < since + ms;

  const isGood = ({ issuedAt, spentAt = clock.now() }: { issuedAt: number; spentAt?: number }) =>
    isWithin(sessionSeconds * 1000, issuedAt) && isWithin(renewalMs, spentAt);

  function end(session: Session) {
    if (open.delete(session.id)) onEnd(session);
  }

  const all = (accountId: string) => [...open.values()].filter((one) => one.accountId === accountId);
  const endAll = (accountId: string) => all(accountId).forEach(end);

  return {
    state,
    async open(account: Pick<Account, "id">, signIn: SignIn): Promise<Tokens & { session: Session }> {
      const id = randomUUID();
      const session = { device: id, ...signIn, id, accountId: account.id, signedInAt: clock.now() };
      open.set(session.id, session);
      const refreshToken = issueRefreshToken(session);
      return { session, refreshToken, accessToken: await issueAccessToken(session) };
    },

    /** The session of an access token; refuses with 401 and the reason. */
    async authenticate(accessToken: string): Promise<Session> {
      const claims = await verify(accessToken, key, { alg: "HS256", exp: false, iat: false }).catch(
        () => null,
      );
      if (!claims) throw new Refusal(401, { code: "invalid_access_token" });
      if (Number(claims.exp) * 1000 <= clock.now() || Number(claims.jti) <= accessTokens.expired) {
        throw new Refusal(401, { code: "token_expired" });
      }
      const session = open.get(String(claims.sid));
      if (!session) throw new Refusal(401, { code: "session_invalid" });
      return session;
    },

    /**
     * Trades a refresh token for new tokens. It works once: whoever sends it again may have stolen it, or been
     * robbed of it, so the session ends. Only in the minute after a renewal everybody gets the token that it gave,
     * whether they send that one or the one before: no answer that comes late brings back a token that is spent.
     */
    async refresh(refreshToken: string, transport: Transport): Promise<Tokens & { session: Session }> {
      const known = refreshTokens.get(refreshToken);
      const session = known && open.get(known.sessionId);
      if (!known || !session) throw new Refusal(401, { code: "invalid_refresh_token" });
      if (!isGood(known)) {
        end(session);
        throw new Refusal(401, { code: "invalid_refresh_token" });
      }
      session.transport = transport;
      let renewal = renewals.get(session.id);
      if (!renewal || !isWithin(renewalMs, renewal.at)) {
        known.spentAt = clock.now();
        renewal = { at: known.spentAt, refreshToken: issueRefreshToken(session) };
        renewals.set(session.id, renewal);
      }
      return { session, refreshToken: renewal.refreshToken, accessToken: await issueAccessToken(session) };
    },

    /** The session that this refresh token would renew, without using it up. */
    ofRefreshToken(refreshToken: string): Session | undefined {
      const known = refreshTokens.get(refreshToken);
      return known && isGood(known) ? open.get(known.sessionId) : undefined;
    },

    end,
    endAll,
    handOut: all,
    forget: endAll,
    /** Makes every access token issued so far count as expired. */
    expireAccessTokens() {
      accessTokens.expired = accessTokens.issued;
    },
  };
}
