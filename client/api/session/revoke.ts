import { reportError } from "~/client/platform/report-error";
import { authLogout, authRefresh, authWebLogout, authWebRefresh } from "../auth";
import { deletePushSubscription } from "../browser-push";
import { isApiError } from "../errors";
import type { RequestOptions } from "../request-options";
import { takeCookieTurn } from "../transport";
import { clearUnfinishedSignOut, type SignOut } from "./browser-marks";
import { signOutRequest } from "./presets";
import { parseCookieTokenResponse, parseTokenResponse } from "./tokens";

/** Ends the session of these tokens. An expired one is renewed first, or the session would live on. */
export async function revokeBodySession(token: string, refreshToken: string | null): Promise<void> {
  if (await answerUnlessRefused(authLogout(undefined, bearer(token)))) return;
  if (refreshToken === null) return;
  const { timeoutMs } = signOutRequest;
  const renewed = await answerUnlessRefused(authRefresh({ refresh_token: refreshToken }, { timeoutMs }));
  if (!renewed) return;
  await answerUnlessRefused(authLogout(undefined, bearer(parseTokenResponse(renewed.answer).token)));
}

/** Ends the session that the browser's cookie holds, unless another user has signed in meanwhile. */
export function revokeCookieSession({ accountId, reach, pushEndpoint }: SignOut): Promise<void> {
  const { timeoutMs } = signOutRequest;
  const inTurn = { timeoutMs, holdsCookieTurn: true };
  return takeCookieTurn(async () => {
    const renewed = await answerUnlessRefused(authWebRefresh(undefined, inTurn));
    const session = renewed && parseCookieTokenResponse(renewed.answer);
    if (session?.accountId === accountId) {
      const withToken = { ...inTurn, ...bearer(session.token) };
      if (pushEndpoint) await forgetBrowser(pushEndpoint, withToken);
      const scope = reach === "everywhere" ? undefined : { scope: reach };
      await answerUnlessRefused(authWebLogout(scope, withToken));
    }
    clearUnfinishedSignOut();
  });
}

/** The browser itself shows nothing any more, so that a sign-out doesn't fail over this. */
const forgetBrowser = (endpoint: string, request: RequestOptions) =>
  deletePushSubscription({ endpoint }, { ...signOutRequest, ...request }).catch(reportError);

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
