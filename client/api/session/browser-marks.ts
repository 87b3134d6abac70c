import { z } from "zod";
import { readDeviceValue, removeDeviceValue, writeDeviceValue } from "~/client/stores/device-storage";
import type { AuthMethod } from "~/client/stores/session";
import { AUTH_METHODS } from "~/desktop/shared/contracts/auth";
import { SignOutScope } from "../value-sets";

/* What a browser remembers about its session beside the cookie that it can't read. */

const methodKey = "orvik.auth-method";
const signedOutKey = "orvik.signed-out";

export type SignOutReach = z.infer<typeof SignOutScope>;

/** How the browser's user signed in; a session restored from the cookie doesn't say. */
export function readSignInMethod(): AuthMethod | undefined {
  return z.enum(AUTH_METHODS).safeParse(readDeviceValue(methodKey)).data;
}

export function rememberSignInMethod(method: AuthMethod): void {
  writeDeviceValue(methodKey, method);
}

export function forgetSignInMethod(): void {
  removeDeviceValue(methodKey);
}

/**
 * The sign-out that the service has not confirmed yet. While it stands, the cookie may still be good, so a start
 * of the page finishes the sign-out instead of restoring the session.
 */
export function readUnfinishedSignOut(): SignOutReach | undefined {
  return SignOutScope.safeParse(readDeviceValue(signedOutKey)).data;
}

export function noteUnfinishedSignOut(reach: SignOutReach): void {
  writeDeviceValue(signedOutKey, reach);
}

export function clearUnfinishedSignOut(): void {
  removeDeviceValue(signedOutKey);
}
