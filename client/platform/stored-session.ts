import { readDeviceValue, removeDeviceValue } from "~/client/base/device-storage";
import { type AuthSession, authSessionSchema } from "~/desktop/shared/contracts/auth";
import { getPlatformBridge, requirePlatformBridge } from "./bridge";

/* The desktop application's encrypted credential store. A browser has none and keeps its session in a cookie. */

export const getDesktopSession = async (): Promise<AuthSession | null> =>
  (await getPlatformBridge()?.auth.getSession()) ?? null;
export const setDesktopSession = async (session: AuthSession) =>
  getPlatformBridge()?.auth.setSession(session);
export const clearDesktopSession = async () => getPlatformBridge()?.auth.clearSession();
export const getSessionEncryptionStatus = async () => requirePlatformBridge().auth.encryptionStatus();

/** Where earlier versions left a browser's session; it is read once and removed. */
const legacySessionKey = "orvik.session";

export function readStoredDesktopSession(): AuthSession | null {
  try {
    const record = authSessionSchema.safeParse(JSON.parse(readDeviceValue(legacySessionKey) ?? "null"));
    return record.data ?? null;
  } catch {
    return null;
  }
}

export const clearStoredDesktopSession = (): void => removeDeviceValue(legacySessionKey);
