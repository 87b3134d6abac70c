import { sessionTransport } from "~/client/platform/bridge";
import { ConnectivityStore } from "~/client/stores/connectivity";
import { AuthSessionStore } from "~/client/stores/session";
import { ApiError, isApiError, isRetryableStatus, networkError, parseRetryAfter } from "../errors";
import {
  defaultRequestTimeoutMs,
  requestFailure,
  resolveApiAddress,
  sendToApi,
  startDeadline,
} from "../transport";
import { cookieClientHeader } from "./presets";
import { acceptTokenResponse, parseCookieTokenResponse } from "./tokens";

export const bodyRefreshPath = "/v1/auth/refresh";
export const cookieRefreshPath = "/v1/auth/web/refresh";

export type RefreshResult =
  | { status: "refreshed"; accessToken: string }
  /** The service can't tell now; the session stands. */
  | { status: "retryable"; error: ApiError }
  | { status: "invalid-response"; error: ApiError }
  | { status: "signed-out" }
  /** The session changed meanwhile, so the outcome belongs to nobody. */
  | { status: "discarded" }
  | { status: "missing-credential" };

type Answered = { status: "answered"; body: unknown };

interface PendingRefresh {
  sessionGeneration: number;
  refreshToken: string | null;
  result: Promise<RefreshResult>;
}

let pendingRefresh: PendingRefresh | null = null;
let refreshOverride: (() => Promise<RefreshResult>) | null = null;

/** Replaces the refresh where the session is renewed in another way; null puts it back. */
export function setRefreshOverride(refresh: (() => Promise<RefreshResult>) | null): void {
  refreshOverride = refresh;
}

/** Resolves when no refresh is under way any more, whatever came of it. */
export async function awaitPendingRefresh(): Promise<void> {
  await pendingRefresh?.result;
}

/** Renews the access token. Everyone who asks while the same session is being renewed shares one request. */
export function refreshSession(): Promise<RefreshResult> {
  if (refreshOverride) return refreshOverride();
  const { token, refreshToken, sessionGeneration } = AuthSessionStore.getState();
  const isCookie = sessionTransport() === "cookie";
  if (!(isCookie ? token : refreshToken)) return Promise.resolve({ status: "missing-credential" });

  const isShared =
    pendingRefresh?.sessionGeneration === sessionGeneration && pendingRefresh.refreshToken === refreshToken;
  if (pendingRefresh && isShared) return pendingRefresh.result;

  const started: PendingRefresh = {
    sessionGeneration,
    refreshToken,
    result: (isCookie ? refreshWithCookie() : refreshWithToken(refreshToken)).finally(() => {
      if (pendingRefresh === started) pendingRefresh = null;
    }),
  };
  pendingRefresh = started;
  return started.result;
}

async function refreshWithToken(refreshToken: string | null): Promise<RefreshResult> {
  const answer = await postRefresh(bodyRefreshPath, {
    headers: { "Content-Type": "application/json" },
    body: JSON.stringify({ refresh_token: refreshToken }),
  });
  if (answer.status !== "answered") return answer;
  return install(() => ({ status: "refreshed", accessToken: acceptTokenResponse(answer.body).token }));
}

async function refreshWithCookie(): Promise<RefreshResult> {
  const answer = await postRefresh(cookieRefreshPath, {
    credentials: "include",
    headers: cookieClientHeader,
  });
  if (answer.status !== "answered") return answer;
  return install(() => {
    const session = parseCookieTokenResponse(answer.body);
    const { accountId, switchAccount, setSession } = AuthSessionStore.getState();
    if (accountId !== null && accountId !== session.accountId) {
      // Another tab signed in with another account: its cookie is the browser's session now.
      switchAccount(session);
      return { status: "discarded" };
    }
    setSession(session);
    return { status: "refreshed", accessToken: session.token };
  });
}

function install(work: () => RefreshResult): RefreshResult {
  try {
    return work();
  } catch (error) {
    if (isApiError(error)) return { status: "invalid-response", error };
    throw error;
  }
}

async function postRefresh(path: string, request: RequestInit): Promise<Answered | RefreshResult> {
  const { sessionGeneration } = AuthSessionStore.getState();
  const hasMovedOn = () => AuthSessionStore.getState().sessionGeneration !== sessionGeneration;
  const { setOffline } = ConnectivityStore.getState();
  const deadline = startDeadline(defaultRequestTimeoutMs);
  let hasAnswered = false;
  try {
    const init = { ...request, method: "POST", signal: deadline.signal };
    const response = await sendToApi(resolveApiAddress(path), init);
    hasAnswered = true;
    setOffline(false);
    if (hasMovedOn()) return { status: "discarded" };
    if (!response.ok) return refusal(response);
    const text = await response.text();
    return hasMovedOn() ? { status: "discarded" } : { status: "answered", body: parseJson(text) };
  } catch (error) {
    if (hasMovedOn()) return { status: "discarded" };
    if (!hasAnswered) setOffline(true);
    const failure = requestFailure(error, deadline.signal);
    return { status: "retryable", error: isApiError(failure) ? failure : networkError() };
  } finally {
    deadline.stop();
  }
}

function refusal({ status, statusText, headers }: Response): RefreshResult {
  if (isRetryableStatus(status)) {
    const retryAfterSeconds = parseRetryAfter(headers.get("Retry-After"));
    return { status: "retryable", error: new ApiError(status, statusText, null, { retryAfterSeconds }) };
  }
  AuthSessionStore.getState().signOut();
  return { status: "signed-out" };
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}
