import { AuthSessionStore } from "~/client/base/session";
import { sessionTransport } from "~/client/platform/bridge";
import {
  ApiError,
  isAbortError,
  isApiError,
  isRetryableStatus,
  networkError,
  parseRetryAfter,
} from "../errors";
import { inTurn } from "../in-turn";
import {
  createDeadline,
  defaultRequestTimeoutMs,
  requestFailure,
  resolveApiAddress,
  sendToApi,
} from "../transport";
import { cookieClientHeader } from "./presets";
import { acceptTokenResponse, installCookieTokenResponse } from "./tokens";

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

let refreshOverride: (() => Promise<RefreshResult>) | null = null;

/** Replaces the refresh where the session is renewed in another way; null puts it back. */
export function setRefreshOverride(refresh: (() => Promise<RefreshResult>) | null): void {
  refreshOverride = refresh;
}

/**
 * Runs what may replace the session's credentials, once every earlier change is over. Two at a time would spoil
 * each other: the service takes a refresh token once, and some answers end all tokens but their own.
 */
export const changeSession = <Result>(change: () => Promise<Result>) => inTurn("session", change);

/** Resolves when the changes of the session that are under way are over, whatever came of them. */
export const awaitSessionChange = () => changeSession(async () => undefined);

let pendingRefresh: { token: string | null; result: Promise<RefreshResult> } | null = null;

/** Renews the access token. Everyone whom the same token no longer serves shares one request. */
export function refreshSession(): Promise<RefreshResult> {
  if (refreshOverride) return refreshOverride();
  const { token } = AuthSessionStore.getState();
  if (pendingRefresh?.token === token) return pendingRefresh.result;

  const result = changeSession(async (): Promise<RefreshResult> => {
    const { token: newest } = AuthSessionStore.getState();
    const isNewer = newest !== null && newest !== token;
    return isNewer ? { status: "refreshed", accessToken: newest } : renewTokens();
  })
    .catch((error): RefreshResult => {
      if (isAbortError(error)) return { status: "discarded" };
      throw error;
    })
    .finally(() => {
      if (pendingRefresh?.result === result) pendingRefresh = null;
    });
  pendingRefresh = { token, result };
  return result;
}

/** The refresh itself, for whoever is changing the session already. */
export async function renewTokens(): Promise<RefreshResult> {
  const { token, refreshToken } = AuthSessionStore.getState();
  if (sessionTransport() === "cookie") {
    return token === null ? { status: "missing-credential" } : refreshWithCookie();
  }
  return refreshToken === null ? { status: "missing-credential" } : refreshWithToken(refreshToken);
}

async function refreshWithToken(refreshToken: string): Promise<RefreshResult> {
  const answer = await postRefresh(bodyRefreshPath, {
    headers: { "Content-Type": "application/json" },
    body: JSON.stringify({ refresh_token: refreshToken }),
  });
  if (answer.status !== "answered") return answer;
  return install(() => acceptTokenResponse(answer.body).token);
}

async function refreshWithCookie(): Promise<RefreshResult> {
  const answer = await postRefresh(cookieRefreshPath, {
    credentials: "include",
    headers: cookieClientHeader,
  });
  if (answer.status !== "answered") return answer;
  return install(() => installCookieTokenResponse(answer.body));
}

async function install(takeUp: () => string | Promise<string>): Promise<RefreshResult> {
  try {
    return { status: "refreshed", accessToken: await takeUp() };
  } catch (error) {
    if (isApiError(error)) return { status: "invalid-response", error };
    throw error;
  }
}

async function postRefresh(path: string, request: RequestInit): Promise<Answered | RefreshResult> {
  const { sessionGeneration } = AuthSessionStore.getState();
  const hasMovedOn = () => AuthSessionStore.getState().sessionGeneration !== sessionGeneration;
  const deadline = createDeadline(defaultRequestTimeoutMs);
  try {
    const response = await sendToApi(resolveApiAddress(path), { ...request, method: "POST" }, deadline);
    if (hasMovedOn()) return { status: "discarded" };
    if (!response.ok) return refusal(response);
    const text = await response.text();
    return hasMovedOn() ? { status: "discarded" } : { status: "answered", body: parseJson(text) };
  } catch (error) {
    if (hasMovedOn()) return { status: "discarded" };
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
