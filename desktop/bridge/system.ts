/*
 * Reaches permissions, notifications, the launch setting and uninstalling through the main
 * process. Nothing is cached here, so asking for the permissions or the launch setting again sends
 * a new request.
 */
import type { Platform } from "~/desktop/shared/platform";
import { call } from "./rpc";

export function createSystemBridge(): Platform["system"] {
  return {
    permissionsStatus: () => call("system:permissions-status", {}),
    requestMicPermission: () => call("system:request-mic-permission", {}),
    openMicSettings: () => call("system:open-mic-settings", {}),
    requestScreenPermission: () => call("system:request-screen-permission", {}),
    notify: (request) => call("system:notify", request),
    autolaunchGet: () => call("system:autolaunch-get", {}),
    autolaunchSet: (request) => call("system:autolaunch-set", request),
    uninstall: () => call("system:uninstall", {}),
  };
}
