import { authLogout, authRefresh, authWebLogout } from "../auth";
import { isApiError } from "../errors";
import { clearUnfinishedSignOut, type SignOutReach } from "./browser-marks";
import { signOutRequest } from "./presets";
import { parseTokenResponse } from "./tokens";

/** Ends the session of these tokens. An expired one is renewed first, or the session would live on. */
export async function revokeBodySession(token: string | null, refreshToken: string | null): Promise<void> {
  if (token === null || (await answerUnlessRefused(authLogout(undefined, bearer(token))))) return;
  if (refreshToken === null) return;
  const { timeoutMs } = signOutRequest;
  const renewed = await answerUnlessRefused(authRefresh({ refresh_token: refreshToken }, { timeoutMs }));
  if (renewed)
    await answerUnlessRefused(authLogout(undefined, bearer(parseTokenResponse(renewed.answer).token)));
}

/** Ends the session of the browser's cookie, and of the token when there is one. */
export async function revokeCookieSession(
  token: string | null,
  reach: SignOutReach = "everywhere",
): Promise<void> {
  const scope = reach === "everywhere" ? undefined : { scope: reach };
  await answerUnlessRefused(authWebLogout(scope, token === null ? {} : bearer(token)));
  clearUnfinishedSignOut();
}

const bearer = (token: string) => ({ headers: { Authorization: `Bearer ${token}` } });

/** A session that is refused has ended already, which is what a sign-out wants. */
async function answerUnlessRefused(call: Promise<unknown>): Promise<{ answer: unknown } | null> {
  try {
    return { answer: await call };
  } catch (error) {
    if (isApiError(error) && error.status === 401) return null;
    throw error;
  }
}
