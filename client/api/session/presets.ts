import type { RequestOptions } from "../request-options";

/** The service takes the session cookie only from requests with this header, which no other site can add. */
export const cookieClientHeader = { "X-Orvik-Client": "web" };

const signOutTimeoutMs = 2000;

export const noAuthRequest = { auth: "none" } satisfies RequestOptions;

export const publicCookieRequest = {
  auth: "none",
  credentials: "include",
  headers: cookieClientHeader,
} satisfies RequestOptions;

export const signOutRequest = { auth: "no-refresh", timeoutMs: signOutTimeoutMs } satisfies RequestOptions;

export const cookieSignOutRequest = {
  ...signOutRequest,
  credentials: "include",
  headers: cookieClientHeader,
} satisfies RequestOptions;
