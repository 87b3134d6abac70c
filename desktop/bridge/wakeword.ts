/*
 * Asks for focus and for the microphone permission over the wake word's own channels.
 */
import type { Platform } from "~/desktop/shared/platform";
import { call } from "./rpc";

export function createWakewordBridge(): Platform["wakeword"] {
  return {
    focus: () => call("wakeword:focus", {}),
    requestMicPermission: () => call("wakeword:request-mic-permission", {}),
  };
}
