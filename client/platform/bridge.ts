import type { Platform } from "~/desktop/shared/platform";

declare global {
  /** Exposed by the desktop application's bridge script; a browser has none. */
  var platform: Platform | undefined;
}

class PlatformUnavailableError extends Error {
  override readonly name = "PlatformUnavailableError";

  constructor() {
    super("platform bridge is unavailable outside the desktop shell");
  }
}

export const getPlatformBridge = (): Platform | undefined => globalThis.platform;
export const hasPlatformBridge = (): boolean => getPlatformBridge() !== undefined;
/** Whether the page runs inside the desktop application. */
export const isDesktopShell = hasPlatformBridge;

export function requirePlatformBridge(): Platform {
  const platform = getPlatformBridge();
  if (!platform) throw new PlatformUnavailableError();
  return platform;
}

/**
 * How the session travels: in the desktop application both tokens go in bodies and headers, in a browser the
 * service keeps the refresh credential in a cookie.
 */
export const sessionTransport = (): "body" | "cookie" => (hasPlatformBridge() ? "body" : "cookie");
