/*
 * Sends the tray's labels to the main process and waits for its checked answer.
 */
import type { Platform } from "~/desktop/shared/platform";
import { call } from "./rpc";

export function createTrayBridge(): Platform["tray"] {
  return {
    setLabels: (request) => call("tray:set-labels", request),
  };
}
