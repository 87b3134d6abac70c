/*
 * Each member sends one request over its own channel through `call`; those without input pass an
 * empty object.
 */
import type { Platform } from "~/desktop/shared/platform";
import { call } from "./rpc";

export function createAuthBridge(): Platform["auth"] {
  return {
    getSession: () => call("auth:get-session", {}),
    setSession: (request) => call("auth:set-session", request),
    clearSession: () => call("auth:clear-session", {}),
    encryptionStatus: () => call("auth:encryption-status", {}),
  };
}
