import type { CircleScope } from "./circle-header";

export interface RequestOptions extends RequestInit {
  /** Time until the request is given up; it covers the body, but not a stream's. */
  timeoutMs?: number;
  /**
   * "required" renews the session when it is refused and asks again; "no-refresh" sends the token and takes a
   * refusal as it is; "none" sends no token.
   */
  auth?: "required" | "no-refresh" | "none";
  responseType?: "json" | "stream" | "blob";
  /** For one of several requests with the session cookie that nothing may come between; see `takeCookieTurn`. */
  holdsCookieTurn?: boolean;
  /** Told the status of a successful answer, where 200 and 201 mean different things. */
  onStatus?: (status: number) => void;
}

export interface ScopedRequestOptions extends RequestOptions {
  /** Left out, the request acts in the space that is open when it is sent. */
  circle?: CircleScope;
}
