import { z } from "zod";
import type { AuthMethod } from "~/client/stores/session";
import { AUTH_METHODS } from "~/desktop/shared/contracts/auth";
import { SignOutScope } from "../value-sets";

/* What a browser remembers about its session beside the cookie that it can't read. */

const methodKey = "orvik.auth-method";
const signedOutKey = "orvik.signed-out";

export type SignOutReach = z.infer<typeof SignOutScope>;

/** How the browser's user signed in; a session restored from the cookie doesn't say. */
export function readSignInMethod(): AuthMethod | undefined {
  return z.enum(AUTH_METHODS).safeParse(read(methodKey)).data;
}

export function rememberSignInMethod(method: AuthMethod): void {
  write(methodKey, method);
}

export function forgetSignInMethod(): void {
  remove(methodKey);
}

/**
 * The sign-out that the service has not confirmed yet. While it stands, the cookie may still be good, so a start
 * of the page finishes the sign-out instead of restoring the session.
 */
export function readUnfinishedSignOut(): SignOutReach | undefined {
  return SignOutScope.safeParse(read(signedOutKey)).data;
}

export function noteUnfinishedSignOut(reach: SignOutReach): void {
  write(signedOutKey, reach);
}

export function clearUnfinishedSignOut(): void {
  remove(signedOutKey);
}

function read(key: string): string | null {
  try {
    return localStorage.getItem(key);
  } catch {
    return null;
  }
}

function write(key: string, value: string): void {
  try {
    localStorage.setItem(key, value);
  } catch {
    // A browser without storage remembers nothing.
  }
}

function remove(key: string): void {
  try {
    localStorage.removeItem(key);
  } catch {
    // As above.
  }
}
