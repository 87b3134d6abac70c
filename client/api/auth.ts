import { z } from "zod";
import type { Language } from "~/client/base/language";
import { defineMutation } from "./endpoint";
import { apiPath } from "./path";
import type { ScopedRequestOptions } from "./request-options";
import { cookieSignOutRequest, noAuthRequest, publicCookieRequest, signOutRequest } from "./session/presets";
import { bodyRefreshPath, cookieRefreshPath } from "./session/refresh";
import type { AuthPlatform, AuthReturnAs, SignOutScope, SocialProvider } from "./value-sets";

/** A POST whose input is its JSON body. A session in its answer is checked where it is installed. */
function post<Body>(name: string, path: string, request: ScopedRequestOptions) {
  return defineMutation({ name, path, body: (body: Body) => body, answer: z.unknown(), request });
}

interface Credentials {
  email: string;
  password: string;
}

interface Registration extends Credentials {
  accepted_terms: true;
  language: Language;
  timezone: string;
  invite_code?: string;
  circle_invite?: string;
}

interface MfaAnswer {
  challenge: string;
  code: string;
}

interface RefreshTokenBody {
  refresh_token: string;
}

/* Both tokens in bodies, as the desktop application keeps them. */
export const { fetch: authRegister } = post<Registration>("register", "/v1/auth/register", noAuthRequest);
export const { fetch: authLogin } = post<Credentials>("login", "/v1/auth/login", noAuthRequest);
export const { fetch: authMfaVerify } = post<MfaAnswer>("mfaVerify", "/v1/auth/mfa/verify", noAuthRequest);
/** Renews a session that is no longer the page's; `refreshSession` renews the page's own. */
export const { fetch: authRefresh } = post<RefreshTokenBody>("refresh", bodyRefreshPath, noAuthRequest);
export const { fetch: authLogout } = defineMutation({
  name: "logout",
  path: "/v1/auth/logout",
  answer: z.unknown(),
  request: signOutRequest,
});

/* The refresh credential in a cookie, as browsers keep it. */
export const { fetch: authWebRegister } = post<Registration>(
  "webRegister",
  "/v1/auth/web/register",
  publicCookieRequest,
);
export const { fetch: authWebLogin } = post<Credentials & { remember: boolean }>(
  "webLogin",
  "/v1/auth/web/login",
  publicCookieRequest,
);
export const { fetch: authWebMfaVerify } = post<MfaAnswer>(
  "webMfaVerify",
  "/v1/auth/web/mfa/verify",
  publicCookieRequest,
);
export const { fetch: authWebSocialExchange } = post<{ code: string; nonce: string }>(
  "webSocialExchange",
  "/v1/auth/web/social/exchange",
  publicCookieRequest,
);
/** Without a token of its own the call relies on the cookie. */
export const { fetch: authWebRefresh } = post<RefreshTokenBody | undefined>(
  "webRefresh",
  cookieRefreshPath,
  publicCookieRequest,
);
export const { fetch: authWebLogout } = post<{ scope: z.infer<typeof SignOutScope> } | undefined>(
  "webLogout",
  "/v1/auth/web/logout",
  cookieSignOutRequest,
);

export const { useMutation: usePasswordForgot } = post<{
  email: string;
  platform: "app" | "web";
}>("passwordForgot", "/v1/auth/password/forgot", noAuthRequest);

export const { useMutation: usePasswordReset } = post<{
  token: string;
  new_password: string;
}>("passwordReset", "/v1/auth/password/reset", noAuthRequest);

export const { useMutation: useEmailVerify } = defineMutation({
  name: "emailVerify",
  path: "/v1/auth/email/verify",
  body: (proof: { code: string }) => proof,
  answer: z.unknown(),
  // Known before the service says so again: the way on leads past guards that read the cached profile.
  keeps: () => ({ path: "/v1/me", change: { email_verified: true } }),
  refreshes: ["/v1/me"],
});

export const { useMutation: useEmailResend } = defineMutation({
  name: "emailResend",
  path: "/v1/auth/email/resend",
  answer: z.unknown(),
});

interface SocialSignIn {
  provider: z.infer<typeof SocialProvider>;
  platform: z.infer<typeof AuthPlatform>;
  return_as: z.infer<typeof AuthReturnAs>;
  return_nonce: string;
  remember: boolean;
  return_origin: string;
  invite_code?: string;
  circle_invite?: string;
}

export const { fetch: authAuthorize } = defineMutation({
  name: "authorize",
  path: ({ provider }: SocialSignIn) => apiPath`/v1/auth/${provider}/authorize`,
  body: ({ provider: _, ...body }) => body,
  answer: z.object({ authorize_url: z.string() }),
});
