import { z } from "zod";
import { authRoutes, withoutTrailingSlash } from "~/client/base/paths";
import { onUserLeft } from "~/client/base/session";

/** The longest token that a reset link carries. */
const resetTokenMaxLength = 512;

export const resetTokenSchema = z.string().min(1).max(resetTokenMaxLength);
export const verificationCodeValueSchema = z.string().regex(/^\d{6}$/);

/** Credentials never belong into the return address; whatever stands there is thrown away unread. */
const oauthCallbackParams = ["code", "access_token", "refresh_token", "nonce"];

/** Resolves addresses without a host of their own. Nothing is ever sent there. */
const placeholderBase = "https://address.invalid";

let resetToken: string | null = null;
let verificationCode: string | null = null;
let returnFragment: string | null = null;

export const pendingResetToken = (): string | null => resetToken;
export function setPendingResetToken(token: string | null): void {
  resetToken = resetTokenSchema.safeParse(token).data ?? null;
}
export const clearPendingResetToken = (): void => setPendingResetToken(null);

export const parkedVerificationCode = (): string | null => verificationCode;
export function clearParkedVerificationCode(): void {
  verificationCode = null;
}

export function clearPasswordResetState(): void {
  clearPendingResetToken();
  clearParkedVerificationCode();
}

onUserLeft(clearPasswordResetState);

export interface PageAddress {
  href: string;
  /** Rewrites the current history entry. */
  replace: (address: string) => void;
}

export const pageAddress = (): PageAddress => ({
  href: location.href,
  replace: (address) => history.replaceState(history.state, "", address),
});

/**
 * Takes the reset token or the verification code of a mailed link out of the address, where history and reports
 * would keep it, and parks it for its screen. Returns the cleaned address.
 */
export function scrubLaunchUrl(page?: PageAddress): string | null {
  if (!page && typeof window === "undefined") return null;
  const { href, replace } = page ?? pageAddress();
  const { address, resetTokens, verificationCodes } = scrubAddress(href);
  if (resetTokens) setPendingResetToken(onlyValue(resetTokens));
  if (verificationCodes) {
    verificationCode = verificationCodeValueSchema.safeParse(onlyValue(verificationCodes)).data ?? null;
  }
  if (address !== href) replace(address);
  return address;
}

/** Two values may be an attempt to slip one past the other, so neither counts. */
function onlyValue(values: string[]): string | null {
  return values.length === 1 ? (values[0] ?? null) : null;
}

interface ScrubbedAddress {
  address: string;
  resetTokens?: string[];
  verificationCodes?: string[];
}

function scrubAddress(href: string): ScrubbedAddress {
  const address = new URL(href, placeholderBase);
  const isHashRouting = address.hash.startsWith("#/");
  const route = isHashRouting ? new URL(address.hash.slice(1), placeholderBase) : address;
  const path = withoutTrailingSlash(route.pathname);
  const isReset = path === authRoutes.resetPassword;
  if (!isReset && path !== authRoutes.verifyEmail) return { address: href };

  const taken = takeParameter(route, isReset ? "token" : "code", isReset);
  if (taken.length > 0 && isHashRouting) address.hash = `#${path}${route.search}${route.hash}`;
  return {
    address: taken.length > 0 ? address.href : href,
    ...(isReset ? { resetTokens: taken } : { verificationCodes: taken }),
  };
}

function takeParameter(route: URL, name: string, alsoInFragment: boolean): string[] {
  const inQuery = route.searchParams.getAll(name);
  if (inQuery.length > 0) route.searchParams.delete(name);
  const fragment = new URLSearchParams(alsoInFragment ? route.hash.slice(1) : "");
  const inFragment = fragment.getAll(name);
  if (inFragment.length > 0) {
    fragment.delete(name);
    route.hash = fragment.toString();
  }
  return [...inQuery, ...inFragment];
}

const isSocialReturnPath = (path: string): boolean => withoutTrailingSlash(path) === authRoutes.social;

/**
 * Takes what a provider's sign-in handed back out of the return address and keeps it in memory for the return
 * screen, which asks again.
 */
export function takeAuthReturnFragment(page: PageAddress = pageAddress()): string {
  const address = new URL(page.href);
  if (!isSocialReturnPath(address.pathname)) return returnFragment ?? "";
  const hasCredentials = oauthCallbackParams.some((name) => address.searchParams.has(name));
  if (hasCredentials) for (const name of oauthCallbackParams) address.searchParams.delete(name);
  const fragment = address.hash.slice(1);
  if (fragment) returnFragment = fragment;
  if (fragment || hasCredentials) page.replace(address.pathname + address.search);
  return returnFragment ?? "";
}

export function clearCapturedOAuthCallback(): void {
  returnFragment = null;
}

/** Parks the token of a reset link that the desktop application was opened with. */
export function takeResetDeepLink({ route, token }: { route: string; token?: string | null }): void {
  if (route === authRoutes.resetPassword) setPendingResetToken(token ?? null);
}

/** The token in what a user pasted: the mailed link, or the token itself. */
export function parseResetLink(text: string): string | null {
  const pasted = text.trim();
  const token = /^[a-z][a-z\d+.-]*:\/\//i.test(pasted) ? tokenOfLink(pasted) : pasted;
  return resetTokenSchema.safeParse(token).data ?? null;
}

function tokenOfLink(link: string): string | null {
  if (!URL.canParse(link, placeholderBase)) return null;
  const { hash, searchParams } = new URL(link, placeholderBase);
  return new URLSearchParams(hash.slice(1)).get("token") ?? searchParams.get("token");
}
