/*
 * Asks for the update status, a check or an install, and passes on status pushes until the
 * subscription is ended.
 */
import type { Platform } from "~/desktop/shared/platform";
import { call, subscribe } from "./rpc";

export function createUpdaterBridge(): Platform["updater"] {
  return {
    getStatus: () => call("updater:get-status", {}),
    check: () => call("updater:check", {}),
    install: () => call("updater:install", {}),
    onStatus: (listener) => subscribe("updater:status", listener),
  };
}
