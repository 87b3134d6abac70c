/*
 * Hands a copy request to the main process through the checked `call`.
 */
import type { Platform } from "~/desktop/shared/platform";
import { call } from "./rpc";

export function createClipboardBridge(): Platform["clipboard"] {
  return {
    copyText: (request) => call("clipboard:copy-text", request),
  };
}
