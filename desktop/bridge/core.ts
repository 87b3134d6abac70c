/*
 * Pairs two requests that wait for an answer with window commands sent through `send`, which gives
 * nothing to wait for.
 */
import type { Platform } from "~/desktop/shared/platform";
import { call, send } from "./rpc";

export function createCoreBridge(): Pick<Platform, "ping" | "info" | "window"> {
  return {
    ping: (request) => call("app:ping", request),
    info: () => call("system:get-info", {}),
    window: {
      minimize: () => send("window:minimize", {}),
      maximize: () => send("window:maximize", {}),
      close: () => send("window:close", {}),
    },
  };
}
