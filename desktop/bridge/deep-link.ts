/*
 * Passes pushed deep links to a listener and tells the main process when the page is ready for
 * them or no longer is.
 */
import type { Platform } from "~/desktop/shared/platform";
import { call, subscribe } from "./rpc";

export function createDeepLinkBridge(): Platform["deepLink"] {
  return {
    onReceived: (listener) => subscribe("deep-link:received", listener),
    ready: () => call("deep-link:ready", undefined),
    unready: () => call("deep-link:unready", undefined),
  };
}
