import { z } from "zod";
import { removeEarlierRecords } from "~/client/base/earlier-records";
import { type AuthMethod, AuthSessionStore } from "~/client/base/session";
import { sessionTransport } from "~/client/platform/bridge";
import { type AuthSession, authSessionSchema } from "~/desktop/shared/contracts/auth";
import { ApiError } from "../errors";
import { clearUnfinishedSignOut, SignInMethodStore } from "./browser-marks";
import { beginAnew, tellOtherTabs } from "./shared-session";

const filledText = z.string().min(1);

/** Answer of sign-in and refresh where both tokens travel in bodies. */
const tokenResponseSchema = z.object({ access_token: filledText, refresh_token: filledText });

/** Answer of sign-in and refresh where a cookie holds the refresh credential. */
const cookieTokenResponseSchema = z.object({
  access_token: filledText,
  account: z.object({ id: filledText }),
});

/** The service answered, but not with a session. */
const invalidSessionError = () =>
  new ApiError(502, "Invalid Session", null, { code: "invalid_auth_session" });

function checked<Shape>(schema: z.ZodType<Shape>, value: unknown): Shape {
  const result = schema.safeParse(value);
  if (!result.success) throw invalidSessionError();
  return result.data;
}

export function installSession(session: unknown): AuthSession {
  const installed = checked(authSessionSchema, session);
  AuthSessionStore.getState().setSession(installed);
  return installed;
}

export function acceptTokenResponse(answer: unknown, method?: AuthMethod): AuthSession {
  return installSession({ ...parseTokenResponse(answer), method });
}

export function parseTokenResponse(answer: unknown): { token: string; refreshToken: string } {
  const { access_token, refresh_token } = checked(tokenResponseSchema, answer);
  return { token: access_token, refreshToken: refresh_token };
}

export function parseCookieTokenResponse(answer: unknown): { token: string; accountId: string } {
  const { access_token, account } = checked(cookieTokenResponseSchema, answer);
  return { token: access_token, accountId: account.id };
}

/** Takes up the session that the browser's cookie holds now, and gives its access token. */
export async function installCookieTokenResponse(answer: unknown, method?: AuthMethod): Promise<string> {
  const { token, accountId } = parseCookieTokenResponse(answer);
  const { accountId: pageUser, setAccount, setSession } = AuthSessionStore.getState();
  function admitUser(): void {
    // From here on the device's records are theirs.
    setAccount(accountId);
    if (method) SignInMethodStore.setState({ method });
  }
  if (pageUser !== null && pageUser !== accountId) return beginAnew(admitUser);
  admitUser();
  setSession({ token, refreshToken: null, ...SignInMethodStore.getState() });
  return token;
}

interface SignIn {
  method?: AuthMethod;
  /** Whether the desktop keeps the session across restarts; left out, that stays as it is. */
  remember?: boolean;
}

/** Installs the session that the service answered a sign-in with, in whichever way it travels here. */
export async function installSignIn(answer: unknown, { method, remember }: SignIn): Promise<void> {
  removeEarlierRecords();
  if (sessionTransport() === "cookie") {
    const { accountId } = parseCookieTokenResponse(answer);
    clearUnfinishedSignOut();
    tellOtherTabs({ event: "signed-in", accountId });
    await installCookieTokenResponse(answer, method);
    return;
  }
  // Both changes in one task, so that the credential is written once.
  if (remember !== undefined) AuthSessionStore.getState().setPersistSession(remember);
  acceptTokenResponse(answer, method);
}
