import { z } from "zod";
import { createStore } from "zustand";
import { readDeviceRecord, removeDeviceValue, writeDeviceValue } from "~/client/base/device-storage";
import { keepForUser } from "~/client/base/kept-for-user";
import type { AuthMethod } from "~/client/base/session";
import { AUTH_METHODS } from "~/desktop/shared/contracts/auth";
import { SignOutScope } from "../value-sets";

/* What a browser remembers about its session beside the cookie that it can't read. */

/** How the browser's user signed in; a session restored from the cookie doesn't say. */
export const SignInMethodStore = createStore<{ method?: AuthMethod }>()(() => ({}));
keepForUser(SignInMethodStore, "orvik.auth-method", z.object({ method: z.enum(AUTH_METHODS).optional() }));

const signedOutKey = "orvik.signed-out";

export type SignOutReach = z.infer<typeof SignOutScope>;

const signOutSchema = z.object({
  accountId: z.string(),
  reach: SignOutScope,
  /** Where the user's notifications arrived in this browser. */
  pushEndpoint: z.string().optional(),
});
export type SignOut = z.infer<typeof signOutSchema>;

/**
 * The sign-out that the service has not confirmed yet. While it stands, the cookie may still be good, so a start
 * of the page finishes the sign-out instead of restoring the session.
 */
export function readUnfinishedSignOut(): SignOut | undefined {
  return signOutSchema.safeParse(readDeviceRecord(signedOutKey)).data;
}

export function noteUnfinishedSignOut(signOut: SignOut): void {
  writeDeviceValue(signedOutKey, JSON.stringify(signOut));
}

export function clearUnfinishedSignOut(): void {
  removeDeviceValue(signedOutKey);
}
