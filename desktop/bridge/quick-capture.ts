/*
 * Offers the quick-capture requests and passes submitted captures straight to the listener.
 * Nothing here remembers ids or reports a capture as filed, so one that is pushed twice reaches
 * the listener twice.
 */
import type { Platform } from "~/desktop/shared/platform";
import { call, subscribe } from "./rpc";

export function createQuickCaptureBridge(): Platform["quickCapture"] {
  return {
    submit: (request) => call("quick-capture:submit", request),
    hide: () => call("quick-capture:hide", {}),
    getShortcut: () => call("quick-capture:get-shortcut", {}),
    setShortcut: (request) => call("quick-capture:set-shortcut", request),
    ready: () => call("quick-capture:ready", {}),
    unready: () => call("quick-capture:unready", {}),
    openInApp: () => call("quick-capture:open-in-app", {}),
    onSubmitted: (listener) => subscribe("quick-capture:submitted", listener),
  };
}
